import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openTitlePage } from '../../test/playing';
import { openModules, withTelevision } from '../../test/television';
import { waitForRender } from '../../test/waiting';

withTelevision();

/** Starts the client as on the given platform, and waits for Home. */
async function start(platform: string) {
  const client = await openModules({ platform });
  await client.page.goto(new URL('/', client.page.url()).href);
  await client.page.waitForSelector('text=New films');
  await client.page.waitForSelector('[data-focus-key]:focus');
  return client;
}

test.each([
  ['firetv', 1],
  ['androidtv', 0],
])('on %s, a lost network connection shows %i messages', async (platform, count) => {
  const { context, page, press, focus } = await start(platform);
  const card = await focus();
  const message = page.locator('text=Unfortunately, you are offline');
  for (const _ of ['first loss', 'second loss']) {
    await context.setOffline(true);
    await page.waitForFunction(() => !navigator.onLine);
    await waitForRender(page);
    await expect.poll(() => message.count()).toBe(count);
    if (count) await press('Enter');
    await expect.poll(focus).toBe(card);
    await context.setOffline(false);
    await page.waitForFunction(() => navigator.onLine);
    await waitForRender(page);
    expect(await message.count()).toBe(0);
  }
});

const places = { up: [960, 15], right: [1900, 540], down: [960, 1065], left: [20, 540] } as const;

/** Returns the sides of the screen that have an arrow to click on with the pointer. */
const findArrows = (page: Page) =>
  page.evaluate((places) => {
    const isArrow = (element: Element | null): boolean =>
      element !== null &&
      (getComputedStyle(element).zIndex === '99' || isArrow(element.parentElement));
    return Object.entries(places).flatMap(([side, [x, y]]) =>
      isArrow(document.elementFromPoint(x, y)) ? side : [],
    );
  }, places);

test('on webOS, arrows for the pointer move the focus, except in the player', async () => {
  const client = await start('webos');
  const { page, press, focus } = client;
  const showPointer = (visibility: boolean) =>
    page.evaluate((visibility) => {
      const event = new CustomEvent('cursorStateChange', { detail: { visibility } });
      document.dispatchEvent(event);
    }, visibility);
  expect(await findArrows(page)).toEqual([]);
  await showPointer(true);
  await expect.poll(() => findArrows(page)).toEqual(['up', 'right', 'down', 'left']);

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

  await openTitlePage(client);
  await press('Enter');
  await expect.poll(focus).toBe('PLAYER_TIMELINE');
  expect(await findArrows(page)).toEqual([]);
  await press('Escape');
  await expect.poll(() => findArrows(page)).toHaveLength(4);
});
