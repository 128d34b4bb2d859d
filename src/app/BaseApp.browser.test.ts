import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPageOf } from '../../test/playing';
import { drawn } from '../../test/rest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/** The client as it is built for another set. */
async function start(platform: string) {
  const set = await openModules({ platform });
  await set.page.goto(new URL('/', set.page.url()).href);
  await set.page.waitForSelector('text=New films');
  await set.page.waitForSelector('[data-focus-key]:focus');
  return set;
}

test.each([
  ['firetv', 1],
  ['androidtv', 0],
])('%s tells the viewer %i times that the network is gone', async (platform, count) => {
  const { context, page, press, focus } = await start(platform);
  const card = await focus();
  const message = page.locator('text=Unfortunately, you are offline');
  for (const _ of ['first loss', 'second loss']) {
    await context.setOffline(true);
    await page.waitForFunction(() => !navigator.onLine);
    await drawn(page);
    await expect.poll(() => message.count()).toBe(count);
    if (count) await press('Enter');
    await expect.poll(focus).toBe(card);
    await context.setOffline(false);
    await page.waitForFunction(() => navigator.onLine);
    await drawn(page);
    expect(await message.count()).toBe(0);
  }
});

const places = { up: [960, 15], right: [1900, 540], down: [960, 1065], left: [20, 540] } as const;

/** The sides of the screen at which there is an arrow for the pointer. */
const arrows = (page: Page) =>
  page.evaluate((places) => {
    const isArrow = (element: Element | null): boolean =>
      element !== null &&
      (getComputedStyle(element).zIndex === '99' || isArrow(element.parentElement));
    return Object.entries(places).flatMap(([side, [x, y]]) =>
      isArrow(document.elementFromPoint(x, y)) ? side : [],
    );
  }, places);

test('on webos the pointer brings arrows that move the focus, though not over the player', async () => {
  const set = await start('webos');
  const { page, press, focus } = set;
  const show = (visibility: boolean) =>
    page.evaluate((visibility) => {
      const event = new CustomEvent('cursorStateChange', { detail: { visibility } });
      document.dispatchEvent(event);
    }, visibility);
  expect(await arrows(page)).toEqual([]);
  await show(true);
  await expect.poll(() => arrows(page)).toEqual(['up', 'right', 'down', 'left']);

  const changes = await page.evaluateHandle(() => {
    const changes: (string | null)[] = [];
    document.addEventListener(
      'focusin',
      ({ target }) => {
        changes.push((target as Element).getAttribute('data-focus-key'));
      },
      true,
    );
    return changes;
  });
  for (const [x, y] of [places.down, places.up, places.right, places.left])
    await page.mouse.click(x, y);
  expect(await changes.jsonValue()).toEqual([
    expect.stringContaining('VIDEO_LIST-home'),
    expect.stringContaining('HERO_ACTIONS_PRIMARY_BUTTON'),
    expect.stringContaining('HERO_ACTIONS_SECONDARY_BUTTON'),
    expect.stringContaining('HERO_ACTIONS_PRIMARY_BUTTON'),
  ]);

  await openPageOf(set);
  await press('Enter');
  await expect.poll(focus).toBe('PLAYER_TIMELINE');
  expect(await arrows(page)).toEqual([]);
  await press('Escape');
  await expect.poll(() => arrows(page)).toHaveLength(4);
});
