import { expect, test } from 'vitest';
import { moveFocusTo, openTitlePage, playTitle } from '../playing';
import { signIn } from '../signIn';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('the account opens with the focus in its menu, and its lists keep their order after a video', async () => {
  const device = await turnOn({
    async before(device) {
      await device.page.setViewportSize({ width: 960, height: 540 });
      await signIn(device);
      await fetch(`${device.demo.address}/control/realm-settings`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ watchlistsEnabled: false }),
      });
    },
  });
  const { page, press, focus, demo } = device;
  /** Returns the ids of the titles in a list. Their labels would also contain the remaining time. */
  const cards = (list: string) =>
    page
      .locator(`[data-focus-key^=${list}_VIDEO_CARD]`)
      .evaluateAll((cards) => cards.map((card) => card.dataset.focusKey?.split('-')[1]));
  await page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(() => cards('HISTORY')).not.toEqual([]);
  expect(await focus()).toBe('SIDE_NAV_BAR-HISTORY');

  // Watch a video from the history. Afterwards, the history must still have the same order.
  await press('ArrowRight', 'ArrowRight');
  const video = await focus();
  const history = await cards('HISTORY');
  await playTitle(device);
  await press('Escape');
  await expect.poll(focus).toBe(video);
  const { log } = demo.world;
  await expect
    .poll(() => log.requestsTo('/api/v4/content/home/bucket/home-resume'))
    .toHaveLength(1);
  // Compare only the first cards, because more rows may have been rendered.
  expect((await cards('HISTORY')).slice(0, history.length)).toEqual(history);

  await moveFocusTo('SIDE_NAV_BAR-HISTORY', 'ArrowLeft', device);
  // Open the favourites and return to another tab: the focus must stay there when they are loaded.
  demo.world.faults.add({ path: '/api/v4/favourite/vods', delay: 500, times: 1 });
  await press('ArrowDown', 'Enter', 'ArrowUp');
  await expect.poll(() => cards('FAVOURITE')).not.toEqual([]);
  expect(await focus()).toBe('SIDE_NAV_BAR-HISTORY');
  await press('ArrowDown', 'Enter');
  await expect.poll(focus).toMatch(/^FAVOURITE_VIDEO_CARD-.*-0$/);

  const [first, second] = await cards('FAVOURITE');
  await openTitlePage(device);
  await moveFocusTo('-favourites', 'ArrowRight', device);
  await press('Enter');
  await page.getByText('Add to Favorites').waitFor();
  await press('Escape');
  // The next favourite gets the focus, because it moves to the position of the removed one.
  await page.locator(`[data-focus-key^=FAVOURITE_VIDEO_CARD-${second}-]:focus`).waitFor();
  expect(await cards('FAVOURITE')).not.toContain(first);
  await press('Escape');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-ACCOUNT');
});

test('after repeated errors in the account, the button HOME opens Home with the focus on its content', async () => {
  const device = await turnOn({ before: signIn });
  const { page, press, focus, demo } = device;
  demo.world.faults.add({ path: '/api/v4/customer/history/vod', status: 500 });
  await page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await page.waitForSelector('text=TRY AGAIN');
  await press('ArrowRight');
  const retry = async () => {
    if ((await focus()) !== 'ERROR_BUTTON') await press('Enter');
    return focus();
  };
  // Press once a second: the client ignores faster retries.
  await expect.poll(retry, { interval: 1000 }).toBe('ERROR_BUTTON');
  await press('Enter');
  await expect.poll(focus).toMatch(/^Home-|^VIDEO_LIST-home/);
});

test('the menu of the account offers the plans even if they fail to load at first', async () => {
  const device = await turnOn({ before: signIn });
  const { page, press, demo } = device;
  demo.world.faults.add({ path: '/api/v2/licence', status: 500, times: 1 });
  await page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-SUBSCRIPTIONS]');
});
