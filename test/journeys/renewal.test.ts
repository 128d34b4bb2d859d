import { expect, test } from 'vitest';
import { eventById } from '../../demo/catalogue/events';
import { HOUR, MINUTE } from '../../demo/core/clock';
import { goToRow, watch } from '../playing';
import { become, withTelevision } from '../television';

withTelevision();

test('who comes back from a video finds what is on now, and is still in its row', async () => {
  const set = await goToRow('live');
  const { page, press, focus, demo } = set;
  await press('ArrowRight');
  await watch(set);
  demo.world.clock.forward(5 * HOUR);
  await press('Escape');
  const ends = async () => {
    const cards = page.locator('[data-focus-key^=VIDEO_LIST-home-live]');
    const keys = await cards.evaluateAll((all) => all.map(({ dataset }) => dataset.focusKey));
    return keys.map((key) => Number(eventById(key?.split('-').at(-2) ?? '')?.end));
  };
  await expect
    .poll(async () => Math.min(...(await ends())))
    .toBeGreaterThan(demo.world.clock.now());
  expect(await focus()).toMatch(/^VIDEO_LIST-home-live-.*-1$/);
});

test('Home is asked for anew now and then, but not while nobody sees it', async () => {
  const set = await goToRow('live', ({ page }) => page.clock.install());
  const { page, demo } = set;
  const requests = () =>
    demo.world.log.on('/api/v4/content/home').filter(({ query }) => !query.lastSeen).length;
  const first = requests();
  await page.clock.fastForward(11 * MINUTE);
  await expect.poll(requests).toBe(first + 1);
  await become(set, 'hidden');
  await page.clock.fastForward(11 * MINUTE);
  await page.waitForTimeout(500);
  expect(requests()).toBe(first + 1);
});
