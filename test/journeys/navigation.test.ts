import { expect, test } from 'vitest';
import { moveFocusTo } from '../playing';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

async function home(device: Television) {
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  return device;
}

/** Presses the keys with a pause after each, and says what had the focus then. */
async function walk({ page, press, focus }: Television, pause: number, ...keys: string[]) {
  const seen: (string | undefined)[] = [];
  for (const key of keys) {
    await press(key);
    seen.push(await focus());
    await page.waitForTimeout(pause);
  }
  return seen;
}

/** A menu with all screens that the client has beside Home. */
function showOwnScreens({ demo }: Television) {
  const items = ['home', 'browse', 'schedule'].map((section) => ({
    type: 'SECTION',
    title: section,
    data: { section },
  }));
  const body = { menus: [{ type: 'PRIMARY', layout: 'SIDEBAR', items }] };
  demo.world.faults.add({ path: '/api/v2/navigation/*', status: 200, body });
}

/** From the first card of a row on Home to another screen of the menu. */
async function open(device: Television, tab: string) {
  await device.press('ArrowLeft', ...Array(5).fill('ArrowUp'));
  while ((await device.focus()) !== `SIDE_NAV_BAR-${tab}`) await device.press('ArrowDown');
  await device.press('Enter');
}

test('back leads to the card that the viewer left, from a title and from the other main screens', async () => {
  const device = await home(await turnOn({ before: showOwnScreens }));
  const { page, press, focus } = device;
  const [, , first, ...others] = await walk(
    device,
    250,
    ...['ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowRight', 'ArrowRight', 'ArrowRight'],
  );
  await press('Enter');
  await expect.poll(focus).toMatch(/-play$/);
  await press('Escape');
  await expect.poll(focus).toBe(others.at(-1));

  // Who goes on at once is not called back, and passes over no card while the row still slides.
  const back = await walk(device, 100, 'ArrowLeft', 'ArrowLeft', 'ArrowLeft');
  expect([...back].reverse()).toEqual([first, ...others.slice(0, -1)]);
  await page.waitForTimeout(300);
  expect(await focus()).toBe(first);

  // Browse waits for the viewer to come back; the schedule may be another one by then.
  for (const [tab, isKept] of [
    ['BROWSE', true],
    ['SCHEDULE', false],
  ] as const) {
    await open(device, tab);
    await expect.poll(focus).toMatch(new RegExp(tab, 'i'));
    const card = await page.evaluateHandle(() => document.activeElement);
    await press('Escape');
    await expect.poll(focus).toBe(first);
    expect(await card.evaluate((card) => card?.isConnected)).toBe(isKept);
  }
  await press('Escape');
  expect(await page.textContent('dialog')).toContain('Are you sure you want to exit?');
});

test('a screen that cannot be loaded offers another try, and when that fails the client starts anew', async () => {
  const device = await home(await turnOn({ before: showOwnScreens }));
  const { context, page, press, focus } = device;
  const card = await focus();
  await context.route(/Browse-.*js/, (route) => route.abort());
  await open(device, 'BROWSE');
  await expect.poll(focus).toBe('TRY_AGAIN');
  await press('Escape');
  await expect.poll(focus).toBe(card);

  // Nothing may be left of a client whose next start would fail.
  await context.route(/localhost:\d+\/$/, (route) => route.abort());
  await open(device, 'BROWSE');
  await expect.poll(focus).toBe('TRY_AGAIN');
  await context.unroute(/localhost:\d+\/$/);
  const restart = page.waitForEvent('load');
  await press('Enter');
  await restart;

  await context.unroute(/Browse-.*js/);
  await home(device);
  await open(device, 'BROWSE');
  await expect.poll(focus).toContain('Browse-');
});

test('a panel that cannot be loaded says so without a network, too, in the browser of a set', async () => {
  const device = await home(await turnOn({ platform: 'webos' }));
  const { context, page, press, focus } = device;
  await open(device, 'ACCOUNT');
  await expect.poll(focus).toContain('PIN_LOGIN');
  await moveFocusTo('LANGUAGE_TOGGLE', 'ArrowUp', device);
  await context.route(/js$/, (route) => route.abort());
  await press('Enter');
  await page.getByText('Sorry, something went wrong').waitFor();
  await press('Enter');
  await expect.poll(() => page.locator('[role=dialog]').count()).toBe(0);
});
