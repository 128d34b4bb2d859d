import type { JSHandle, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Package } from '../../../../test/pages/webPlayer';
import { become, withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';
import type { ReplayPlugin } from '../core/plugins/ReplayPlugin';

withTelevision();

type StandIn = typeof import('../../../../test/pages/avplay');

/** A player on a page of a set that brings a player of its own. */
async function openOnSet(page = {}) {
  const packages: Package[] = [
    ['core/plugins/ReplayPlugin', 'addReplay'],
    ['tizen/addTizenHandler', 'addTizenHandler'],
  ];
  const opened = await openWebPlayer(packages, {}, page);
  // Of its first size a player hears with the next frame, and would lay the picture there once more.
  await expect.poll(opened.types).toContain('RESIZE');
  const set = (await opened.page.evaluateHandle(
    `import('/test/pages/avplay.ts')`,
  )) as JSHandle<StandIn>;
  return {
    ...opened,
    set,
    /** Those with that name, since the last time. */
    calls: (name: string) =>
      set.evaluate(
        ({ calls }, name) => calls.splice(0).filter((call) => call.startsWith(name)),
        name,
      ),
    refused: () => set.evaluate(({ refused }) => refused),
  };
}

const film = 'https://tv.test/film.mpd';

test('a film plays on the set, and tells what a video element would', async () => {
  const { load, player, set, calls, toldOf, types, position, seePlaying, refused } =
    await openOnSet();
  expect(await load(film, { startFrom: 20 })).toBeUndefined();
  expect(await position()).toBeGreaterThanOrEqual(20);
  await seePlaying();
  expect(await types()).toEqual(expect.arrayContaining(['LOAD_START', 'READY', 'PLAYING']));
  expect(await calls('setDisplayRect')).toEqual(['setDisplayRect 0 0 1920 1080']);
  expect((await toldOf('DURATION_CHANGE')).at(-1)).toMatchObject({ duration: 60, isLive: false });

  // Of several seeks the set takes the first and the last.
  await player.evaluate((player) =>
    Promise.all([30, 40, 50].map((position) => player.seekTo(position))),
  );
  expect(await calls('seekTo')).toEqual(['seekTo 30000', 'seekTo 50000']);
  await set.evaluate(({ avplay }) => avplay.moveTo(60_000));
  expect(await types()).toContain('ENDED');
  await player.evaluate((player) => player.play());
  await seePlaying();
  expect(await position()).toBeLessThan(10);
  expect(await refused()).toEqual([]);
});

test('the viewer chooses languages, captions and a quality', async () => {
  const { load, page, player, set, calls, toldOf, position, seePlaying, refused } =
    await openOnSet();
  const src = 'data:text/vtt,WEBVTT%0A%0A00:00.000 --> 00:20.000%0AFrom a file';
  await load(film, { textTracks: [{ kind: 'subtitles', label: 'French', lang: 'fr', src }] });
  await player.evaluate((player) => player.setCurrentTextTrack(player.getTextTracks()[1]));
  await page.getByText('From a file').waitFor();
  await player.evaluate((player) => {
    const [, german] = player.getAudioTracks();
    if (german) player.setCurrentAudioTrack(german);
    player.setCurrentTextTrack(player.getTextTracks()[0]);
  });
  expect((await toldOf('AUDIO_TRACK_CHANGE')).at(-1)?.currentAudioTrack?.label).toBe('German');
  expect((await toldOf('TEXT_TRACK_CHANGE')).at(-1)?.currentTextTrack?.label).toBe('English');
  expect(await page.getByText('From a file').count()).toBe(0);
  await set.evaluate(({ avplay }) => avplay.showText('Two<br>lines'));
  expect(await page.getByText('Two').innerText()).toBe('Two\nlines');
  await expect.poll(() => page.getByText('Two').count()).toBe(0);

  // The set takes a quality only before it prepares a video: it goes on where it was.
  await player.evaluate((player) => player.seekTo(30));
  await calls('');
  await player.evaluate((player) => {
    player.pause();
    player.setPlaybackRate(2);
    const [lowest] = player.getLevels();
    if (lowest) player.setCurrentLevel(lowest);
    player.setCurrentBandwidthUsage('HIGHER_PICTURE_QUALITY');
    player.play();
  });
  await seePlaying();
  expect(await position()).toBeGreaterThan(30);
  expect((await toldOf('LEVEL_CHANGE')).at(-1)?.currentLevel.label).toBe('360p');
  expect(await calls('set')).toEqual([
    'setDisplayRect 0 0 1920 1080',
    'setStreamingProperty ADAPTIVE_INFO BITRATES=800000~800000',
    'setSelectTrack AUDIO 1',
    'setSelectTrack TEXT 0',
    'setSilentSubtitle false',
    'setSpeed 2',
  ]);

  // At the end of a film there is nothing to go on with.
  await set.evaluate(({ avplay }) => avplay.moveTo(60_000));
  await player.evaluate((player) => {
    const [, better] = player.getLevels();
    if (better) player.setCurrentLevel(better);
    player.play();
  });
  await seePlaying();
  expect(await position()).toBeLessThan(10);
  expect(await refused()).toEqual([]);
});

test('a live channel has its window, and rests while nobody sees it', async () => {
  const set = await openOnSet();
  const { load, player, calls, toldOf, seePlaying, refused } = set;
  await load('https://tv.test/live.m3u8');
  expect((await toldOf('DURATION_CHANGE')).at(-1)).toMatchObject({
    canDvr: true,
    isLive: true,
    seekableRange: { start: 200, end: 500 },
  });
  await player.evaluate((player) => player.seekTo(new Date(Date.now() - 100_000)));
  expect(Number((await calls('seekTo'))[0]?.split(' ')[1]) / 1000).toBeCloseTo(400, -1);
  // The set has no second player for it.
  const state = await player.evaluate((player) => {
    const replay = player.getPluginByName('replay') as ReplayPlugin;
    replay.setRootElement(document.body);
    replay.startReplay(300, 30);
    return replay.getState();
  });
  expect(state).toBe('IDLE');
  await become(set, 'hidden');
  expect(await calls('')).toEqual(['suspend']);
  await become(set, 'visible');
  await seePlaying();
  expect(await refused()).toEqual([]);
});

test('a licence that comes late is not for the next film', async () => {
  const { calls, load, page, set } = await openOnSet();
  const licenseServerUrl = 'https://tv.test/licence';
  const requests: Route[] = [];
  await page.route(licenseServerUrl, (route) => void requests.push(route));
  const answer = async () => {
    await expect.poll(() => requests.length).toBe(1);
    const answered = page.waitForEvent('requestfinished');
    const headers = { 'Access-Control-Allow-Origin': '*' };
    await requests.pop()?.fulfill({ body: 'licence', headers });
    await answered;
  };
  const source = { url: film, drm: { widevine: { licenseServerUrl, headers: {} } } };
  const installed = () => calls('setDrm WIDEVINE_CDM InstallLicense');

  await load(film, { source });
  await set.evaluate(({ avplay }) => avplay.askForLicence());
  await answer();
  await expect.poll(installed).toHaveLength(1);
  await set.evaluate(({ avplay }) => avplay.askForLicence());
  await load(film, { source });
  await answer();
  expect(await installed()).toEqual([]);
});

test('what goes wrong is told once, and playing is tried again when somebody asks', async () => {
  const opened = await openOnSet({ isItsOwn: true });
  const { load, page, player, position, set, toldOf, seePlaying, refused } = opened;
  const message = await load('https://tv.test/none.mpd');
  const error = { type: 'TOTAL_FAILURE', message };
  expect(await toldOf('ERROR')).toEqual([error]);
  await player.evaluate((player) => player.play());
  await expect.poll(() => toldOf('ERROR')).toEqual([error, error]);
  // Each takes the place of the one before it, which still waits.
  await player.evaluate((player, url) => {
    for (const wait of [1, 2, 3]) player.load({ source: { url: `${url}?${wait}` } });
    player.seekTo(10);
    player.setPlaybackRate(0.5);
  }, film);
  expect(await load(film)).toBeUndefined();
  await player.evaluate((player) => player.seekTo(30));
  await seePlaying();
  await set.evaluate(({ avplay }) => avplay.fail('PLAYER_ERROR_CONNECTION_FAILED'));
  expect((await toldOf('ERROR')).slice(2)).toMatchObject([{ type: 'SOURCE_ERROR' }]);
  expect(await position()).toBeGreaterThan(30);
  await player.evaluate((player) => player.play());
  await seePlaying();
  expect(await position()).toBeGreaterThan(30);

  await page.clock.install();
  await set.evaluate(({ avplay }) => Object.assign(avplay, { isForgetful: true }));
  await player.evaluate((player) => void player.seekTo(10));
  await page.clock.fastForward(10_000);
  expect(await player.evaluate((player) => player.getIsSeeking())).toBe(false);
  expect(await refused()).toEqual([]);
});
