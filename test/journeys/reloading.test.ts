import { expect, test } from 'vitest';
import { eventById } from '../../demo/catalogue/events';
import { HOUR, MINUTE } from '../../demo/core/clock';
import { moveFocusTo, moveFocusToRow, turnOnAtRow, waitForPlayback } from '../playing';
import { setVisibility, turnOn, withTelevision } from '../television';

withTelevision();

test('after a video, the row of live events is up to date and keeps the focus', async () => {
  const device = await turnOnAtRow('live');
  const { page, press, focus, demo } = device;
  await press('ArrowRight');
  const column = (await focus())?.split('-').at(-1);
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
  expect(await focus()).toMatch(new RegExp(`^VIDEO_LIST-home-live-.*-${column}$`));
});

test('the focused hero stays displayed when the heroes are reloaded in another order', async () => {
  const { page, press } = await turnOn({ hasFakeClock: true });
  const button = page.locator('[data-focus-key*=HERO_ACTIONS_PRIMARY]:focus');
  const label = await button.getAttribute('aria-label');
  const home = /content\/home\?/;
  await page.route(home, async (route) => {
    const response = await route.fetch();
    const { heroes, ...json } = await response.json();
    await route.fulfill({ response, json: { ...json, heroes: heroes.toReversed() } });
  });
  const isReloaded = page.waitForResponse(home);
  await page.clock.fastForward(11 * MINUTE);
  await isReloaded;
  // Wait until the new heroes are rendered. Nothing visible changes.
  await page.waitForTimeout(500);
  expect(await button.getAttribute('aria-label')).toBe(label);
  await press('ArrowLeft');
  // The focused hero is no longer the first one, so the left key must lead to another hero.
  await expect.poll(() => button.getAttribute('aria-label')).not.toBe(label);
});

test('Home is reloaded regularly, and after some time in the background when the viewer returns', async () => {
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
  // Send another request: after its response, earlier requests have arrived as well.
  await page.evaluate(() => fetch('/'));
  expect(requests()).toBe(first + 1);
  await setVisibility(device, 'visible');
  await expect.poll(requests).toBe(first + 2);
});

test('the menu gets the tab of live events after one has begun, even without a message about it', async () => {
  const device = await turnOn({
    hasFakeClock: true,
    before({ demo: { world } }) {
      world.faults.add({ path: '/realtime/*', delay: 10 * MINUTE });
      const noEvents = { status: 200, body: { page: 1 }, times: 1 };
      world.faults.add({ path: '/api/v2/event/live', ...noEvents });
    },
  });
  await moveFocusToRow('live', device);
  const tab = device.page.locator('[data-focus-key="SIDE_NAV_BAR-LIVENOW"]');
  expect(await tab.count()).toBe(0);
  await device.page.clock.fastForward(11 * MINUTE);
  await device.page.clock.fastForward(10_000);
  await expect.poll(() => tab.count()).toBe(1);
});

test('after standby, the page stays displayed while the device is offline, and is reloaded afterwards', async () => {
  const device = await turnOn({ hasFakeClock: true });
  await moveFocusToRow('live', device);
  const { context, page, focus, demo } = device;
  const focusedCard = await focus();
  await setVisibility(device, 'hidden');
  await context.setOffline(true);
  demo.world.clock.forward(8 * HOUR);
  await page.clock.setSystemTime(demo.world.clock.now());
  const hasFailed = page.waitForEvent('requestfailed', (request) => /home\?/.test(request.url()));
  await setVisibility(device, 'visible');
  await hasFailed;
  // Wait long enough for some retries.
  await page.clock.runFor(5000);
  expect(await focus()).toBe(focusedCard);

  const isReloaded = page.waitForResponse(/content\/home\?/);
  await context.setOffline(false);
  await page.clock.fastForward(5000);
  await isReloaded;
  await expect.poll(focus).not.toBe(focusedCard);
  expect(await focus()).toContain('VIDEO_LIST-home-live');
});

test('a linked page is reloaded when the viewer opens it again hours later', async () => {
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
