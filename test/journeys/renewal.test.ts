import { expect, test } from 'vitest';
import { eventById } from '../../demo/catalogue/events';
import { HOUR, MINUTE } from '../../demo/core/clock';
import { moveFocusTo, moveFocusToRow, turnOnAtRow, waitForPlayback } from '../playing';
import { setVisibility, turnOn, withTelevision } from '../television';

withTelevision();

test('who comes back from a video finds what is on now, and is still in its row', async () => {
  const device = await turnOnAtRow('live');
  const { page, press, focus, demo } = device;
  await press('ArrowRight');
  const place = (await focus())?.split('-').at(-1);
  await press('Enter');
  await waitForPlayback(device);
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
  expect(await focus()).toMatch(new RegExp(`^VIDEO_LIST-home-live-.*-${place}$`));
});

test('the hero with the focus stays when others come to stand before it', async () => {
  const { page, press } = await turnOn({ hasFakeClock: true });
  const button = page.locator('[data-focus-key*=HERO_ACTIONS_PRIMARY]:focus');
  const label = await button.getAttribute('aria-label');
  const home = /content\/home\?/;
  await page.route(home, async (route) => {
    const response = await route.fetch();
    const { heroes, ...json } = await response.json();
    await route.fulfill({ response, json: { ...json, heroes: heroes.toReversed() } });
  });
  const isRenewed = page.waitForResponse(home);
  await page.clock.fastForward(11 * MINUTE);
  await isRenewed;
  // Until the new ones are drawn, which cannot be seen.
  await page.waitForTimeout(500);
  expect(await button.getAttribute('aria-label')).toBe(label);
  await press('ArrowLeft');
  // Not the menu, as before.
  await expect.poll(() => button.getAttribute('aria-label')).not.toBe(label);
});

test('Home is asked for anew now and then, not while nobody sees it, but then at once', async () => {
  const device = await turnOn({ hasFakeClock: true });
  await moveFocusToRow('live', device);
  const { page, demo } = device;
  const requests = () =>
    demo.world.log.requestsTo('/api/v4/content/home').filter(({ query }) => !query.lastSeen).length;
  const first = requests();
  await page.clock.fastForward(11 * MINUTE);
  await expect.poll(requests).toBe(first + 1);
  await setVisibility(device, 'hidden');
  await page.clock.fastForward(11 * MINUTE);
  // Whoever asked before has been heard by then.
  await page.evaluate(() => fetch('/'));
  expect(requests()).toBe(first + 1);
  await setVisibility(device, 'visible');
  await expect.poll(requests).toBe(first + 2);
});

test('a device that leaves standby before it has a network keeps its page and renews it later', async () => {
  const device = await turnOn({ hasFakeClock: true });
  await moveFocusToRow('live', device);
  const { context, page, focus, demo } = device;
  const place = await focus();
  await setVisibility(device, 'hidden');
  await context.setOffline(true);
  demo.world.clock.forward(8 * HOUR);
  await page.clock.setSystemTime(demo.world.clock.now());
  const hasFailed = page.waitForEvent('requestfailed', (request) => /home\?/.test(request.url()));
  await setVisibility(device, 'visible');
  await hasFailed;
  // Long enough for some retries.
  await page.clock.runFor(5000);
  expect(await focus()).toBe(place);

  const isRenewed = page.waitForResponse(/content\/home\?/);
  await context.setOffline(false);
  await page.clock.fastForward(5000);
  await isRenewed;
  await expect.poll(focus).not.toBe(place);
  expect(await focus()).toContain('VIDEO_LIST-home-live');
});

test('a page behind a link is asked for anew when the viewer comes back to it hours later', async () => {
  const device = await turnOn({ hasFakeClock: true });
  const { page, press, focus, demo } = device;
  await moveFocusToRow('explore', device);
  await moveFocusTo('-806-', 'ArrowRight', device);
  const requests = () =>
    demo.world.log.requestsTo('/api/v4/content/schedule').filter(({ query }) => !query.lastSeen)
      .length;
  await press('Enter');
  await expect.poll(focus).toContain('VIDEO_LIST-schedule');
  await press('Escape');
  await expect.poll(focus).toContain('-806-');
  expect(requests()).toBe(1);
  await page.clock.fastForward(3 * HOUR);
  await press('Enter');
  await expect.poll(requests).toBe(2);
});
