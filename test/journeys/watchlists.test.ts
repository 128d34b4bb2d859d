/*
 * Drives the client by remote control keys through the watchlists of a signed-in viewer, and
 * follows it by the key of the focused element. Both tests turn on a device with watchlists
 * enabled and reach the lists through the account page. Most key presses are followed by a wait
 * for the focus or a text, because the next press acts on whatever has the focus by then. Faults
 * added to the demo service make single requests fail or have no effect.
 */
import { expect, test } from 'vitest';
import { series } from '../../demo/catalogue/titles';
import { moveFocusTo, moveFocusToRow, openTitlePage } from '../playing';
import { signIn } from '../signIn';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

const turnOnWithWatchlists = () =>
  turnOn({
    async before(device) {
      await signIn(device);
      await fetch(`${device.demo.address}/control/realm-settings`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ watchlistsEnabled: true }),
      });
    },
  });

async function openWatchlists(device: Television, { failsFirst = false } = {}) {
  const { page, press, focus, demo } = device;
  if (failsFirst) {
    // Must be in place before the page is opened. It is used up by the first request, so the one
    // after "Try Again" succeeds.
    demo.world.faults.add({ path: '/api/v3/user/watchlist', status: 503, times: 1 });
  }
  await page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toContain('-HISTORY');
  await press('ArrowDown', 'Enter');
  if (failsFirst) {
    await page.locator(':focus', { hasText: 'Try Again' }).waitFor();
    await press('Enter');
  }
  await expect.poll(focus).toMatch(/^WATCHLISTS_CARD_ROW-/);
}

/**
 * Expects the focus on a card while the list is being edited. It doesn't wait for the outcome, so
 * that callers can check both a refusal and a success.
 */
async function removeTitle({ press, focus }: Television) {
  await press('Enter');
  await expect.poll(focus).toBe('DIALOG-Remove');
  await press('Enter');
}

test('a title can be removed from a watchlist, unless another viewer has shared the list', async () => {
  const device = await turnOnWithWatchlists();
  const { page, press, focus, demo } = device;
  await openWatchlists(device, { failsFirst: true });
  const tile = (await focus()) ?? '';
  const images = () =>
    page.$$eval(`[data-focus-key="${tile}"] img`, (images) =>
      images.map((image) => image.getAttribute('src')),
    );
  const before = await images();

  await press('Enter');
  // The key ends with the position in the list: 0 is the first title, and ArrowRight leads to
  // position 1.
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
  // Refuses only the first removal. The card must then still be there, and the second attempt goes
  // through.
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
  // The removed card had position 1 too, so the focus stays in place, on another title.
  await expect.poll(focus).toMatch(/^WATCHLIST_VIDEO_CARD-.*-1$/);
  await press('Escape');
  await expect.poll(focus).toBe(tile);
  await expect.poll(images).toHaveLength(4);
  // The removed title was second in the list, so its image was at index 1 of the tile.
  expect(await images()).not.toContain(before[1]);

  await press('ArrowRight', 'Enter');
  await page.getByText('is shared with you').waitFor();
  await expect.poll(focus).toMatch(/^WATCHLIST_VIDEO_CARD-/);
  // `count` doesn't wait, so this is only meaningful once the list is shown.
  expect(await page.getByText('Edit', { exact: true }).count()).toBe(0);

  // Press the tab of the watchlists. It must return from one list to the overview of all lists.
  await moveFocusTo('-WATCHLISTS', 'ArrowLeft', device);
  await press('Enter');
  await expect.poll(focus).toMatch(/^WATCHLISTS_CARD_ROW-/);
  await press('Enter');
  await expect.poll(focus).toMatch(/^WATCHLIST_VIDEO_CARD-/);
  await moveFocusTo('-WATCHLISTS', 'ArrowLeft', device);
  await press('Escape');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-ACCOUNT');
});

test('an added season is in the watchlist, even if the service still sends the older one', async () => {
  const device = await turnOnWithWatchlists();
  const { page, press, focus, demo } = device;
  await moveFocusToRow('series', device);
  await openTitlePage(device);
  await moveFocusTo('watchlist', 'ArrowRight', device);
  // Accept the change without applying it.
  demo.world.faults.add({ path: '/api/v4/user/watchlist/*', method: 'POST', status: 204 });
  await press('Enter');
  await expect.poll(focus).toMatch(/^ADD_TO_WATCHLIST-/);
  await press('Enter');
  await page.getByText('Added to your watchlist').waitFor();
  await page.getByText('Added to your watchlist').waitFor({ state: 'detached' });
  await press('Escape');
  await openWatchlists(device);
  await press('Enter');
  // The trailing hyphen in the selector below keeps an id such as 12 from matching 123. The
  // position after it is left open.
  const id = series[0]?.seasons[0]?.id;
  await page.locator(`[data-focus-key^="WATCHLIST_VIDEO_CARD-${id}-"]`).waitFor();
});
