import { expect, test } from 'vitest';
import {
  moveFocusTo,
  moveFocusToPlayerButton,
  openTitlePage,
  turnOnAtRow,
  videoOf,
  waitForPlayback,
} from '../playing';
import { setVisibility, type Television, withTelevision } from '../television';

withTelevision();

/** Makes the client use its own pages for titles, as for a service that doesn't describe them. */
const disableDescribedPages = ({ demo }: Television) =>
  fetch(`${demo.address}/control/realm-settings`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ settings: { ENHANCED_METADATA_VIEWS: 'DISABLED' } }),
  });

/** Opens the playlist or season of the current video with a button of the player. */
async function openList(device: Television) {
  await waitForPlayback(device);
  await moveFocusToPlayerButton('PLAYER_CONTROL_NEXT', 'ArrowRight', device);
  await device.press('Enter');
}

test('a playlist plays the selected video, and the back key returns to that video and then to Home', async () => {
  const device = await turnOnAtRow('playlists', disableDescribedPages);
  const { press, focus } = device;
  // Open a playlist of which guests can watch all videos.
  await moveFocusTo('-504-', 'ArrowRight', device);
  const card = await focus();
  await press('Enter');
  await expect.poll(focus).toMatch(/^PLAYLIST_VIDEO_CARD-.*-0$/);
  // Leave the client and return to it. The playlist must stay displayed.
  await setVisibility(device, 'hidden');
  await setVisibility(device, 'visible');
  await press('ArrowDown', 'ArrowDown');
  const video = await focus();
  expect(video).toMatch(/-2$/);

  await press('Enter');
  await waitForPlayback(device);
  await press('Escape');
  await expect.poll(focus).toBe(video);

  // Press the button beside the videos, which plays the first one.
  await press('ArrowLeft');
  expect(await focus()).toContain('HERO_ACTIONS');
  await press('Enter');
  await openList(device);
  await expect.poll(focus).toContain('HERO_ACTIONS');
  expect(await videoOf(device)).toBeUndefined();
  await press('Escape');
  await expect.poll(focus).toBe(card);
});

test('from any season, the back key returns to the card of the series', async () => {
  const device = await turnOnAtRow('series');
  const { press, focus, page } = device;
  const card = await focus();
  await press('Enter');
  await page.getByText('Season 3').waitFor();
  await moveFocusTo('_TAB-', 'ArrowDown', device);
  await press('ArrowRight');
  const tab = await focus();
  await press('Enter');
  await expect.poll(focus).toContain('season-play');
  await page.getByText('Season 3').waitFor();
  await moveFocusTo('_TAB-', 'ArrowDown', device);
  expect(await focus()).not.toBe(tab);
  expect(await focus()).toMatch(/-2$/);

  await moveFocusTo('VIDEO_LIST-PLAYLIST.', 'ArrowDown', device);
  await press('ArrowRight');
  const episode = await focus();
  await press('Enter');
  await waitForPlayback(device);
  await press('Escape');
  await expect.poll(focus).toBe(episode);

  await moveFocusTo('season-play', 'ArrowUp', device);
  await press('Enter');
  await openList(device);
  await expect.poll(focus).toContain('season-play');
  expect(await videoOf(device)).toBeUndefined();
  await press('Escape');
  await expect.poll(focus).toBe(card);
});

test('the page of a film can be opened again, and ignores keys once the film is loading', async () => {
  const device = await turnOnAtRow('new');
  const card = await device.focus();
  for (const _ of ['first visit', 'second visit']) {
    await openTitlePage(device);
    await device.press('Escape');
    await expect.poll(device.focus).toBe(card);
  }
  await openTitlePage(device);
  device.demo.world.faults.add({ path: '/api/*', delay: 60_000 });
  await device.press('Enter');
  await expect.poll(device.focus).not.toContain('-play');
});
