import { expect, test } from 'vitest';
import { moveFocusTo } from '../playing';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

async function waitForHome(device: Television) {
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  return device;
}

/** Presses keys with a pause after each, in milliseconds. Returns the focused control after each key. */
async function pressWithPauses(
  { page, press, focus }: Television,
  pause: number,
  ...keys: string[]
) {
  const focused: (string | undefined)[] = [];
  for (const key of keys) {
    await press(key);
    focused.push(await focus());
    await page.waitForTimeout(pause);
  }
  return focused;
}

/** Makes the service return a menu with Home, Browse and the schedule. */
function replaceMenu({ demo }: Television) {
  const items = ['home', 'browse', 'schedule'].map((section) => ({
    type: 'SECTION',
    title: section,
    data: { section },
  }));
  const body = { menus: [{ type: 'PRIMARY', layout: 'SIDEBAR', items }] };
  demo.world.faults.add({ path: '/api/v2/navigation/*', status: 200, body });
}

/** Opens a screen with the menu. The focus has to be on the first card of a row. */
async function open(device: Television, tab: string) {
  await device.press('ArrowLeft', ...Array(5).fill('ArrowUp'));
  while ((await device.focus()) !== `SIDE_NAV_BAR-${tab}`) await device.press('ArrowDown');
  await device.press('Enter');
}

test('the back key returns to the last card, both from a title and from other main screens', async () => {
  const device = await waitForHome(await turnOn({ before: replaceMenu }));
  const { page, press, focus } = device;
  const [, , first, ...others] = await pressWithPauses(
    device,
    250,
    ...['ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowRight', 'ArrowRight', 'ArrowRight'],
  );
  await press('Enter');
  await expect.poll(focus).toMatch(/-play$/);
  await press('Escape');
  await expect.poll(focus).toBe(others.at(-1));

  // Press further keys at once. The focus must not jump back or skip a card while the row is moving.
  const back = await pressWithPauses(device, 100, 'ArrowLeft', 'ArrowLeft', 'ArrowLeft');
  expect([...back].reverse()).toEqual([first, ...others.slice(0, -1)]);
  await page.waitForTimeout(300);
  expect(await focus()).toBe(first);

  // Browse stays mounted after the viewer has left it. The schedule doesn't, because it may change.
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

test('if the code of a screen fails to load, the viewer can go back, or retry with a restart of the client', async () => {
  const device = await waitForHome(await turnOn({ before: replaceMenu }));
  const { context, page, press, focus } = device;
  const card = await focus();
  await context.route(/Browse-.*js/, (route) => route.abort());
  await open(device, 'BROWSE');
  await expect.poll(focus).toBe('TRY_AGAIN');
  await press('Escape');
  await expect.poll(focus).toBe(card);

  // Make the page itself unavailable: the client must not restart as long as that would fail.
  await context.route(/localhost:\d+\/$/, (route) => route.abort());
  await open(device, 'BROWSE');
  await expect.poll(focus).toBe('TRY_AGAIN');
  await context.unroute(/localhost:\d+\/$/);
  const restart = page.waitForEvent('load');
  await press('Enter');
  await restart;

  await context.unroute(/Browse-.*js/);
  await waitForHome(device);
  await open(device, 'BROWSE');
  await expect.poll(focus).toContain('Browse-');
});

test('in the browser of a device, a panel whose code fails to load displays an error', async () => {
  const device = await waitForHome(await turnOn({ platform: 'webos' }));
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
