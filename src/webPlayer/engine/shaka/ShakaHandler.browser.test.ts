import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';
import type { Engine } from './engine';

withTelevision();

/** What fails, fails soon. */
const retryParameters = { baseDelay: 50, maxAttempts: 1 };
const shakaConfig = { streaming: { retryParameters } };
const open = (config = {}) =>
  openWebPlayer([['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync', { shakaConfig }]], config);

test('a film begins where it shall, and keeps its quality in another language', async () => {
  const { address, load, player, position, seePlaying, toldOf } = await open();
  const src = address('film', 'texts', 'subtitles-en.vtt');
  const textTracks = [{ kind: 'subtitles', label: 'English', lang: 'en', src }];
  // The viewer thinks better of it while the film loads.
  await player.evaluate((player) => player.once('LOAD_START', () => void player.seekTo(1200)));
  expect(await load(address('film', 'dash'), { startFrom: 2400, textTracks })).toBeUndefined();
  await seePlaying();
  expect(await position()).toBeGreaterThan(1200);
  expect(await position()).toBeLessThan(1300);

  await player.evaluate((player) => {
    const [lowest] = player.getLevels();
    const [, german] = player.getAudioTracks();
    if (lowest) player.setCurrentLevel(lowest);
    if (german) player.setCurrentAudioTrack(german);
    player.setCurrentTextTrack(player.getTextTracks()[0]);
  });
  const height = () => player.evaluate((player) => player.getDimensions().videoHeight);
  await expect.poll(height).toBe(216);
  expect((await toldOf('LEVEL_CHANGE')).at(-1)?.currentLevel.label).toBe('216p');
  expect((await toldOf('AUDIO_TRACK_CHANGE')).at(-1)?.currentAudioTrack?.lang).toBe('de');
  expect((await toldOf('TEXT_TRACK_CHANGE')).at(-1)?.currentTextTrack?.src).toBe(src);

  await player.evaluate((player) => player.seekTo(3000));
  await seePlaying();
  expect(await position()).toBeGreaterThan(3000);
  expect(await toldOf('ERROR')).toEqual([]);
});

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
});

test('nothing is left of videos that had to make room, whether they had begun or not', async () => {
  const { address, page, player, toldOf } = await open();
  const engines = await player.evaluateHandle((player) => {
    const engines: Engine[] = [];
    player.on('HANDLER_CREATED', ({ handler }) => engines.push(handler.getEngine() as Engine));
    return engines;
  });
  const url = address('live', 'dash');
  for (let count = 0; count < 10; count++) {
    await player.evaluate((player, url) => void player.load({ source: { url } }), url);
    await page.waitForTimeout(count * 30);
  }
  expect(await page.locator('video').count()).toBe(1);
  await player.evaluate((player) => player.destroy());
  expect(await page.locator('video').count()).toBe(0);
  const modes = () => engines.evaluate((all) => [...new Set(all.map((one) => one.getLoadMode()))]);
  const DESTROYED = 0;
  await expect.poll(modes).toEqual([DESTROYED]);
  expect(await toldOf('ERROR')).toEqual([]);
});
