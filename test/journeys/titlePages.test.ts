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

/** As with a service that does not describe the pages of its playlists. */
const withoutDescriptions = ({ demo }: Television) =>
  fetch(`${demo.address}/control/realm-settings`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ settings: { ENHANCED_METADATA_VIEWS: 'DISABLED' } }),
  });

/** From the video to the button of the player that shows the list that it belongs to. */
async function openList(device: Television) {
  await waitForPlayback(device);
  await moveFocusToPlayerButton('PLAYER_CONTROL_NEXT', 'ArrowRight', device);
  await device.press('Enter');
}

test('a playlist plays what the viewer chooses, and leads back to it and to Home', async () => {
  const device = await turnOnAtRow('playlists', withoutDescriptions);
  const { press, focus } = device;
  // Guests may watch all of it.
  await moveFocusTo('-504-', 'ArrowRight', device);
  const card = await focus();
  await press('Enter');
  await expect.poll(focus).toMatch(/^PLAYLIST_VIDEO_CARD-.*-0$/);
  // What was there is there when the viewer comes back to the client.
  await setVisibility(device, 'hidden');
  await setVisibility(device, 'visible');
  await press('ArrowDown', 'ArrowDown');
  const video = await focus();
  expect(video).toMatch(/-2$/);

  await press('Enter');
  await waitForPlayback(device);
  await press('Escape');
  await expect.poll(focus).toBe(video);

  // The button beside the videos plays the first one.
  await press('ArrowLeft');
  expect(await focus()).toContain('HERO_ACTIONS');
  await press('Enter');
  await openList(device);
  await expect.poll(focus).toContain('HERO_ACTIONS');
  expect(await videoOf(device)).toBeUndefined();
  await press('Escape');
  await expect.poll(focus).toBe(card);
});

test('however many seasons the viewer looked at, back leads to the card of the series', async () => {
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

test('the page of a film is there each time that the viewer comes, and takes no key once the film is on its way', async () => {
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
