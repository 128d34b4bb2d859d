import { expect, test } from 'vitest';
import { moveFocusTo, openTitlePage } from '../playing';
import { signIn } from '../signIn';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

const openWatchlists = async ({ isRefusedFirst = false } = {}) => {
  const device = await turnOn({
    async before(device) {
      await signIn(device);
      await fetch(`${device.demo.address}/control/realm-settings`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ watchlistsEnabled: true }),
      });
    },
  });
  const { page, press, focus, demo } = device;
  if (isRefusedFirst) {
    demo.world.faults.add({ path: '/api/v3/user/watchlist', status: 503, times: 1 });
  }
  await page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toContain('-HISTORY');
  await press('ArrowDown', 'Enter');
  if (isRefusedFirst) {
    await page.locator(':focus', { hasText: 'Try Again' }).waitFor();
    await press('Enter');
  }
  await expect.poll(focus).toMatch(/^WATCHLISTS_CARD_ROW-/);
  return device;
};

async function removeTitle({ press, focus }: Television) {
  await press('Enter');
  await expect.poll(focus).toBe('DIALOG-Remove');
  await press('Enter');
}

test('the viewer opens a watchlist and takes a title out of it, but not out of a friend’s', async () => {
  const device = await openWatchlists({ isRefusedFirst: true });
  const { page, press, focus, demo } = device;
  const tile = (await focus()) ?? '';
  const pictures = () =>
    page.$$eval(`[data-focus-key="${tile}"] img`, (images) =>
      images.map((image) => image.getAttribute('src')),
    );
  const before = await pictures();

  await press('Enter');
  await expect.poll(focus).toMatch(/^WATCHLIST_VIDEO_CARD-.*-0$/);
  await press('ArrowRight');
  const card = await focus();
  await openTitlePage(device);
  await press('Escape');
  await expect.poll(focus).toBe(card);

  await press('ArrowUp');
  await expect.poll(focus).toBe('WATCHLIST_buttons');
  await press('Enter');
  await page.getByText('Cancel', { exact: true }).waitFor();
  await press('ArrowDown', 'ArrowRight');
  await expect.poll(focus).toBe(card);
  demo.world.faults.add({
    path: '/api/v4/user/watchlist/*',
    method: 'DELETE',
    status: 403,
    times: 1,
  });
  await removeTitle(device);
  await page.getByText('Sorry, something went wrong.').waitFor();
  await press('Enter');
  await expect.poll(focus).toBe(card);

  await removeTitle(device);
  await page.locator(`[data-focus-key="${card}"]`).waitFor({ state: 'detached' });
  await expect.poll(focus).toMatch(/^WATCHLIST_VIDEO_CARD-.*-1$/);
  await press('Escape');
  await expect.poll(focus).toBe(tile);
  await expect.poll(pictures).toHaveLength(4);
  expect(await pictures()).not.toContain(before[1]);

  await press('ArrowRight', 'Enter');
  await page.getByText('is shared with you').waitFor();
  await expect.poll(focus).toMatch(/^WATCHLIST_VIDEO_CARD-/);
  expect(await page.getByText('Edit', { exact: true }).count()).toBe(0);

  // The menu leads back to the one grid, and out of the account also while a list is open.
  await moveFocusTo('-WATCHLISTS', 'ArrowLeft', device);
  await press('Enter');
  await expect.poll(focus).toMatch(/^WATCHLISTS_CARD_ROW-/);
  await press('Enter');
  await expect.poll(focus).toMatch(/^WATCHLIST_VIDEO_CARD-/);
  await moveFocusTo('-WATCHLISTS', 'ArrowLeft', device);
  await press('Escape');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-ACCOUNT');
});
