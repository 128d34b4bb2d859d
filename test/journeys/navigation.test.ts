import { expect, test } from 'vitest';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

async function home(set: Television) {
  await set.page.waitForSelector('text=New films');
  await set.page.waitForSelector('[data-focus-key]:focus');
  return set;
}

/** Rows come to rest between two presses. */
async function pressSlowly({ page, press }: Television, ...keys: string[]) {
  for (const key of keys) {
    await press(key);
    await page.waitForTimeout(250);
  }
}

/** From the first card of a row on Home to another screen of the menu. */
async function open(set: Television, tab: string) {
  await set.press('ArrowLeft', ...Array(5).fill('ArrowUp'));
  while ((await set.focus()) !== `SIDE_NAV_BAR-${tab}`) await set.press('ArrowDown');
  await set.press('Enter');
}

test('back leads to the card that the viewer left, from a title and from the other main screens', async () => {
  const set = await home(await turnOn());
  const { page, press, focus } = set;
  await pressSlowly(set, 'ArrowDown', 'ArrowDown', 'ArrowRight', 'ArrowRight');
  const third = await focus();
  await press('Enter');
  await expect.poll(focus).toBe('HOME');
  await press('Escape');
  await expect.poll(focus).toBe(third);

  // Who goes on at once is not called back.
  await pressSlowly(set, 'ArrowLeft', 'ArrowLeft');
  const first = await focus();
  expect(first).not.toBe(third);
  // Browse waits for the viewer to come back; the schedule may be another one by then.
  for (const [tab, isKept] of [
    ['BROWSE', true],
    ['SCHEDULE', false],
  ] as const) {
    await open(set, tab);
    await expect.poll(focus).toContain(`-${tab.toLowerCase()}-`);
    const card = await page.evaluateHandle(() => document.activeElement);
    await press('Escape');
    await expect.poll(focus).toBe(first);
    expect(await card.evaluate((card) => card?.isConnected)).toBe(isKept);
  }
  await press('Escape');
  expect(await page.textContent('dialog')).toContain('Are you sure you want to exit?');
});

test('a screen that cannot be loaded offers another try, and gets one at the next visit', async () => {
  const set = await home(await turnOn());
  const { context, press, focus } = set;
  const card = await focus();
  await context.route(/Browse-.*js/, (route) => route.abort());
  await open(set, 'BROWSE');
  await expect.poll(focus).toBe('TRY_AGAIN');
  await press('Enter');
  await expect.poll(focus).toBe('TRY_AGAIN');
  await press('Escape');
  await expect.poll(focus).toBe(card);

  await context.unroute(/Browse-.*js/);
  await open(set, 'BROWSE');
  await expect.poll(focus).toContain('-browse-');
});
