import { expect, test } from 'vitest';
import { moveFocusTo, openTitlePage, playTitle } from '../playing';
import type { BuiltPlatform } from '../setup';
import { signIn } from '../signIn';
import { setVisibility, type Television, turnOn, withTelevision } from '../television';
import { waitForRender } from '../waiting';

withTelevision();

/** Opens the account, with the focus in its menu. */
async function openAccount(platform?: BuiltPlatform) {
  const device = await turnOn({
    platform,
    async before(device) {
      await signIn(device);
      await fetch(`${device.demo.address}/control/realm-settings`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ watchlistsEnabled: false }),
      });
    },
  });
  await device.page.waitForSelector('text=New films');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('ACCOUNT', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(device.focus).toBe('SIDE_NAV_BAR-HISTORY');
  return device;
}

/** Returns the ids of the first six titles in the displayed list. The number of rendered cards varies. */
const cardsOf = ({ page }: Television) =>
  page.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('[data-focus-key*=_VIDEO_CARD-]')]
      .filter((card) => card.checkVisibility())
      .map(({ dataset }) => dataset.focusKey?.split('-')[1])
      .slice(0, 6),
  );

test('after a video, the focus returns to the same card in the history and in the favourites', async () => {
  const device = await openAccount();
  const { press, focus, page } = device;
  await page.waitForSelector('[data-focus-key^=HISTORY_VIDEO_CARD]');
  await press('ArrowRight', 'ArrowDown');
  const watched = await focus();
  const history = await cardsOf(device);
  await playTitle(device);
  await press('Escape');
  await expect.poll(focus).toBe(watched);
  expect(await cardsOf(device)).toEqual(history);

  // Press the tab of the history. The focus must move to the first card, which is the watched video.
  await press('ArrowDown', 'ArrowDown', 'ArrowDown');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await press('Enter');
  await expect.poll(focus).toBe(watched);

  await press('ArrowLeft', 'ArrowDown', 'Enter');
  await expect.poll(focus).toContain('FAVOURITE_VIDEO_CARD');
  const favourites = await cardsOf(device);
  await press('ArrowRight');
  await openTitlePage(device);
  await moveFocusTo('favourites', 'ArrowDown', device);
  await press('Enter');
  await page.waitForSelector('text=Add to Favorites');
  await press('Escape');
  // The next favourite gets the focus, because it moves to the position of the removed one.
  await expect.poll(focus).toBe(`FAVOURITE_VIDEO_CARD-${favourites[2]}-1`);
  expect((await cardsOf(device)).slice(0, 5)).toEqual(favourites.toSpliced(1, 1));
});

test('when the history is opened again, it begins with its first page, also after a failure', async () => {
  const device = await openAccount();
  const { page, press, focus, demo } = device;
  const path = '/api/v4/customer/history/vod';
  await page.waitForSelector('[data-focus-key^=HISTORY_VIDEO_CARD]');
  await press('ArrowRight');
  const first = await focus();
  await press('ArrowDown', 'ArrowDown', 'ArrowDown');
  const hasLoadedMore = () =>
    demo.world.log.requestsTo(path).some(({ query, status }) => query.lastSeen && status);
  await expect.poll(hasLoadedMore).toBe(true);
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);

  demo.world.faults.add({ path, status: 503 });
  await press('Enter');
  await page.getByText('Try again').waitFor();
  demo.world.faults.clear();
  await expect.poll(focus, { timeout: 10_000 }).toBe(first);
  const firstPages = demo.world.log.requestsTo(path).filter(({ query }) => !query.lastSeen);
  expect(new Set(firstPages.map(({ query }) => query.rpp)).size).toBe(1);
});

test('a favourite returns to the list if the service rejects its removal late', async () => {
  const device = await openAccount();
  const { press, focus, page, demo } = device;
  await press('ArrowDown', 'Enter');
  await expect.poll(focus).toContain('FAVOURITE_VIDEO_CARD');
  const favourites = await cardsOf(device);
  await press('ArrowRight');
  await openTitlePage(device);
  await moveFocusTo('favourites', 'ArrowDown', device);
  const removal = { path: '/api/v2/favourite/*', method: 'DELETE' };
  demo.world.faults.add({ ...removal, status: 503, delay: 5000, times: 1 });
  await press('Enter');
  await page.waitForSelector('text=Add to Favorites');
  await press('Escape');
  await expect.poll(() => cardsOf(device), { timeout: 5000 }).toContain(favourites[2]);
  expect(await cardsOf(device)).not.toContain(favourites[1]);
  await expect.poll(() => cardsOf(device), { timeout: 10_000 }).toEqual(favourites);
});

test('after standby, the history stays displayed while the device is offline, and is reloaded afterwards', async () => {
  const device = await openAccount();
  const { page, press, focus, context } = device;
  await page.waitForSelector('[data-focus-key^=HISTORY_VIDEO_CARD]');
  await press('ArrowRight', 'ArrowRight');
  const focusedCard = await focus();
  await setVisibility(device, 'hidden');
  await context.setOffline(true);
  const hasFailed = page.waitForEvent('requestfailed', (request) =>
    request.url().includes('/history/'),
  );
  await setVisibility(device, 'visible');
  await hasFailed;
  await page.waitForTimeout(500);
  expect(await focus()).toBe(focusedCard);

  const isReloaded = page.waitForResponse(/\/history\//);
  await context.setOffline(false);
  await isReloaded;
  await waitForRender(page);
  expect(await focus()).toBe(focusedCard);
});

test('in the browser of a device, the focus moves between the pages of the account and their menu', async () => {
  const device = await openAccount('webos');
  const { page, press, focus, demo } = device;
  const open = async (tab: string, arrow = 'ArrowDown') => {
    await moveFocusTo(`SIDE_NAV_BAR-${tab}`, arrow, device);
    await press('Enter');
  };

  // Let the code of two pages fail to load. Retry once with the tab and once with the button.
  for (const [tab, file, retry, first] of [
    ['FAVOURITE', /Favourite.*js/, ['ArrowLeft', 'Enter'], /^FAVOURITE_VIDEO_CARD/],
    ['PREFERENCES', /Preferences.*js/, ['Enter'], /^TOGGLE_LOCK/],
  ] as const) {
    await page.route(file, (route) => route.abort());
    await open(tab);
    await expect.poll(focus).toBe('TRY_AGAIN');
    await press('ArrowLeft');
    expect(await focus()).toBe(`SIDE_NAV_BAR-${tab}`);
    await press('ArrowRight');
    expect(await focus()).toBe('TRY_AGAIN');
    await page.unroute(file);
    await press(...retry);
    await expect.poll(focus).toMatch(first);
    await press('ArrowLeft');
  }

  await open('LOGOUT');
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  await press('Escape');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-LOGOUT');

  // Open an empty history. The focus must leave the menu, although there is no card.
  const body = { buckets: [], paging: {} };
  demo.world.faults.add({ path: '/api/v4/customer/history/vod', status: 200, body });
  await open('HISTORY', 'ArrowUp');
  await page.getByText('No results').waitFor();
  await expect.poll(focus).not.toContain('SIDE_NAV_BAR');
  await press('ArrowLeft');
  expect(await focus()).toBe('SIDE_NAV_BAR-HISTORY');
});
