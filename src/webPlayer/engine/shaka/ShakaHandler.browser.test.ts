import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

/** What fails, fails soon. */
const retryParameters = { baseDelay: 50, maxAttempts: 1 };
const shakaConfig = { streaming: { retryParameters } };
const open = (config = {}) =>
  openWebPlayer([['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync', { shakaConfig }]], config);

test('a live stream plays what is on air, can be wound back, and draws its own captions', async () => {
  const { address, load, page, player, position, seePlaying } = await open({
    htmlTextTrackContainer: 'videoplayer',
    useHtmlTextTracks: true,
  });
  /** Seconds since it was on air. */
  const age = async () => Date.now() / 1000 - (await position());
  expect(await load(address('hours', 'dash'))).toBeUndefined();
  await seePlaying();
  expect(await age()).toBeLessThan(20);

  // As far back as the stream goes, less an hour.
  await player.evaluate((player) => player.seekTo(new Date(Date.now() - 11 * 3_600_000)));
  await expect.poll(age).toBeGreaterThan(11 * 3_600 - 10);
  const shown = page.locator('.tk-text-track__text');
  expect(await shown.count()).toBe(0);
  // They come once their server does better.
  await page.route('**/*.vtt', (route) => route.fulfill({ status: 404 }), { times: 1 });
  await player.evaluate((player) => player.setCurrentTextTrack(player.getTextTracks()[1]));
  await shown.first().waitFor();
  await player.evaluate((player) => player.setCurrentTextTrack());
  await shown.first().waitFor({ state: 'detached' });
});

test('a manifest that is missing is told of once, and the film plays once it is there', async () => {
  const { address, load, page, player, seePlaying, toldOf } = await open();
  await page.route('**/main.mpd', (route) => route.fulfill({ status: 404 }));
  await load(address('film', 'dash'));
  const errors = () => toldOf('ERROR');
  await expect.poll(errors).toEqual([{ type: 'TOTAL_FAILURE', message: expect.any(String) }]);
  await page.unroute('**/main.mpd');
  await player.evaluate((player) => player.play());
  await seePlaying();
  expect(await errors()).toHaveLength(1);

  // The engine plays around a quality that is missing, and can be told to try it again.
  await page.route('**/720/*.m4s', (route) => route.fulfill({ status: 404 }));
  await load(address('film', 'dash'));
  await seePlaying();
  const levels = () => player.evaluate((player) => player.getLevels().map(({ label }) => label));
  expect(await levels()).toEqual(['216p', '432p', '720p', 'Auto']);
  expect(await errors()).toHaveLength(1);
});
