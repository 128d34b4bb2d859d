import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

/** Limits the retries, so that failed requests are reported soon. */
const retryParameters = { baseDelay: 50, maxAttempts: 1 };
const shakaConfig = { streaming: { retryParameters } };
const open = (config = {}) =>
  openWebPlayer([['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync', { shakaConfig }]], config);

test('a live stream starts at the live edge, seeks back, and renders its captions into the page', async () => {
  const { streamUrl, load, page, player, position, waitForPlayback } = await open({
    htmlTextTrackContainer: 'videoplayer',
    useHtmlTextTracks: true,
  });
  /** Returns how many seconds ago the current position was broadcast. */
  const age = async () => Date.now() / 1000 - (await position());
  expect(await load(streamUrl('liveDvr', 'dash'))).toBeUndefined();
  await waitForPlayback();
  expect(await age()).toBeLessThan(20);

  // Seek back eleven hours, almost to the start of the stream.
  await player.evaluate((player) => player.seekTo(new Date(Date.now() - 11 * 3_600_000)));
  await expect.poll(age).toBeGreaterThan(11 * 3_600 - 10);
  const shown = page.locator('.tk-text-track__text');
  expect(await shown.count()).toBe(0);
  // Let the first request for captions fail: they must appear after another request.
  await page.route('**/*.vtt', (route) => route.fulfill({ status: 404 }), { times: 1 });
  await player.evaluate((player) => player.setCurrentTextTrack(player.getTextTracks()[1]));
  await shown.first().waitFor();
  await player.evaluate((player) => player.setCurrentTextTrack());
  await shown.first().waitFor({ state: 'detached' });
});

test('a missing manifest is reported once, and the film plays as soon as it is available', async () => {
  const { streamUrl, load, page, player, waitForPlayback, getEvents } = await open();
  await page.route('**/main.mpd', (route) => route.fulfill({ status: 404 }));
  await load(streamUrl('film', 'dash'));
  const errors = () => getEvents('ERROR');
  await expect.poll(errors).toEqual([{ type: 'TOTAL_FAILURE', message: expect.any(String) }]);
  await page.unroute('**/main.mpd');
  await player.evaluate((player) => player.play());
  await waitForPlayback();
  expect(await errors()).toHaveLength(1);

  // Make the segments of one quality unavailable. The film must play in another quality, and the list
  // must still contain all qualities.
  await page.route('**/720/*.m4s', (route) => route.fulfill({ status: 404 }));
  await load(streamUrl('film', 'dash'));
  await waitForPlayback();
  const levels = () => player.evaluate((player) => player.getLevels().map(({ label }) => label));
  expect(await levels()).toEqual(['216p', '432p', '720p', 'Auto']);
  expect(await errors()).toHaveLength(1);
});
