import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Package } from '../../../../test/pages/webPlayer';
import { runInPage } from '../../../../test/runInPage';
import { setVisibility, withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';
import type { ReplayPlugin } from '../core/plugins/ReplayPlugin';

withTelevision();

type FakeAVPlay = typeof import('../../../../test/pages/avplay');

/** Opens the web player on a page with a fake AVPlay. */
async function openOnTizen(page = {}) {
  const packages: Package[] = [
    ['core/plugins/ReplayPlugin', 'addReplay'],
    ['tizen/addTizenHandler', 'addTizenHandler'],
  ];
  const opened = await openWebPlayer(packages, {}, page);
  // Wait until the player has reported its size. Otherwise the video would be placed a second time
  // during the test.
  await expect.poll(opened.getEventTypes).toContain('RESIZE');
  const device = await runInPage<FakeAVPlay>(opened.page, `import('/test/pages/avplay.ts')`);
  return {
    ...opened,
    device,
    /**
     * Returns the AVPlay calls that begin with `name`. Considers only calls since this function was
     * last used.
     */
    calls: (name: string) =>
      device.evaluate(
        ({ calls }, name) => calls.splice(0).filter((call) => call.startsWith(name)),
        name,
      ),
    rejectedCalls: () => device.evaluate(({ rejectedCalls }) => rejectedCalls),
  };
}

const film = 'https://tv.test/film.mpd';

test('a film plays with AVPlay and sends the events of a video element', async () => {
  const {
    load,
    player,
    device,
    calls,
    getEvents,
    getEventTypes,
    position,
    waitForPlayback,
    rejectedCalls,
  } = await openOnTizen();
  expect(await load(film, { startFrom: 20 })).toBeUndefined();
  expect(await position()).toBeGreaterThanOrEqual(20);
  await waitForPlayback();
  expect(await getEventTypes()).toEqual(expect.arrayContaining(['LOAD_START', 'READY', 'PLAYING']));
  expect(await calls('setDisplayRect')).toEqual(['setDisplayRect 0 0 1920 1080']);
  expect((await getEvents('DURATION_CHANGE')).at(-1)).toMatchObject({
    duration: 60,
    isLive: false,
  });

  // Seek three times at once. AVPlay must get only the first and the last seek, because it rejects a
  // seek while another one is pending.
  await player.evaluate((player) =>
    Promise.all([30, 40, 50].map((position) => player.seekTo(position))),
  );
  expect(await calls('seekTo')).toEqual(['seekTo 30000', 'seekTo 50000']);
  await device.evaluate(({ avplay }) => avplay.setTime(60_000));
  expect(await getEventTypes()).toContain('ENDED');
  await player.evaluate((player) => player.play());
  await waitForPlayback();
  expect(await position()).toBeLessThan(10);
  expect(await rejectedCalls()).toEqual([]);
});

test('the viewer can choose audio, captions and a quality', async () => {
  const { load, page, player, device, calls, getEvents, position, waitForPlayback, rejectedCalls } =
    await openOnTizen();
  const src = 'data:text/vtt,WEBVTT%0A%0A00:00.000 --> 00:20.000%0AFrom a file';
  await load(film, { textTracks: [{ kind: 'subtitles', label: 'French', lang: 'fr', src }] });
  await player.evaluate((player) => player.setCurrentTextTrack(player.getTextTracks()[1]));
  await page.getByText('From a file').waitFor();
  await player.evaluate((player) => {
    const [, german] = player.getAudioTracks();
    if (german) player.setCurrentAudioTrack(german);
    player.setCurrentTextTrack(player.getTextTracks()[0]);
  });
  expect((await getEvents('AUDIO_TRACK_CHANGE')).at(-1)?.currentAudioTrack?.label).toBe('German');
  expect((await getEvents('TEXT_TRACK_CHANGE')).at(-1)?.currentTextTrack?.label).toBe('English');
  expect(await page.getByText('From a file').count()).toBe(0);
  await device.evaluate(({ avplay }) => avplay.showCaption('Two<br>lines'));
  expect(await page.getByText('Two').innerText()).toBe('Two\nlines');
  await expect.poll(() => page.getByText('Two').count()).toBe(0);

  // Choose a quality in the middle of the film. AVPlay has to open the video again, but the film must
  // continue at the same position.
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
  await waitForPlayback();
  expect(await position()).toBeGreaterThan(30);
  expect((await getEvents('LEVEL_CHANGE')).at(-1)?.currentLevel.label).toBe('360p');
  expect(await calls('set')).toEqual([
    'setDisplayRect 0 0 1920 1080',
    'setStreamingProperty ADAPTIVE_INFO BITRATES=800000~800000',
    'setSelectTrack AUDIO 1',
    'setSelectTrack TEXT 0',
    'setSilentSubtitle false',
    'setSpeed 2',
  ]);

  // Choose another quality after the end of the film. The film must start again from the beginning.
  await device.evaluate(({ avplay }) => avplay.setTime(60_000));
  await player.evaluate((player) => {
    const [, better] = player.getLevels();
    if (better) player.setCurrentLevel(better);
    player.play();
  });
  await waitForPlayback();
  expect(await position()).toBeLessThan(10);
  expect(await rejectedCalls()).toEqual([]);
});

test.each([
  ['a plain container', ''],
  ['a container that has this size itself', 'tk-text-track__wrapper'],
])('captions in %s have the font size that the viewer has chosen', async (_, containerClass) => {
  const { load, page, device } = await openOnTizen();
  await page.evaluate((name) => {
    const container = `<div id="tkCustomTextTrackContainer" class="${name}"></div>`;
    document.body.insertAdjacentHTML('beforeend', container);
    document.body.style.fontSize = '20px';
  }, containerClass);
  await page.addStyleTag({ content: '.tk-text-track__wrapper { font-size: 1.5em }' });
  await load(film);
  await device.evaluate(({ avplay }) => avplay.showCaption('Good evening'));
  const caption = page.getByText('Good evening');
  expect(await caption.evaluate((text) => getComputedStyle(text).fontSize)).toBe('30px');
});

test('a live channel has a seekable range, and is suspended while the page is hidden', async () => {
  const device = await openOnTizen();
  const { load, player, calls, getEvents, waitForPlayback, rejectedCalls } = device;
  await load('https://tv.test/live.m3u8');
  expect((await getEvents('DURATION_CHANGE')).at(-1)).toMatchObject({
    canDvr: true,
    isLive: true,
    seekableRange: { start: 200, end: 500 },
  });
  await player.evaluate((player) => player.seekTo(new Date(Date.now() - 100_000)));
  expect(Number((await calls('seekTo'))[0]?.split(' ')[1]) / 1000).toBeCloseTo(400, -1);
  // Try to start a replay. It must not start, because Tizen televisions can play only one video at a
  // time.
  const state = await player.evaluate((player) => {
    const replay = player.getPluginByName('replay') as ReplayPlugin;
    replay.setRootElement(document.body);
    replay.startReplay(300, 30);
    return replay.getState();
  });
  expect(state).toBe('IDLE');
  await setVisibility(device, 'hidden');
  expect(await calls('')).toEqual(['suspend']);
  await setVisibility(device, 'visible');
  await waitForPlayback();
  expect(await rejectedCalls()).toEqual([]);
});

test('a late licence is not installed for the next film', async () => {
  const { calls, load, page, device } = await openOnTizen();
  const licenseServerUrl = 'https://tv.test/licence';
  const requests: Route[] = [];
  await page.route(licenseServerUrl, (route) => void requests.push(route));
  const answerRequest = async () => {
    await expect.poll(() => requests.length).toBe(1);
    const answered = page.waitForEvent('requestfinished');
    const headers = { 'Access-Control-Allow-Origin': '*' };
    await requests.pop()?.fulfill({ body: 'licence', headers });
    await answered;
  };
  const source = { url: film, drm: { widevine: { licenseServerUrl, headers: {} } } };
  const installed = () => calls('setDrm WIDEVINE_CDM InstallLicense');

  await load(film, { source });
  await device.evaluate(({ avplay }) => avplay.requestLicence());
  await answerRequest();
  await expect.poll(installed).toHaveLength(1);
  await device.evaluate(({ avplay }) => avplay.requestLicence());
  await load(film, { source });
  await answerRequest();
  expect(await installed()).toEqual([]);
});

test('an error is reported once, and play() tries again', async () => {
  const opened = await openOnTizen({ isIsolated: true });
  const { load, page, player, position, device, getEvents, waitForPlayback, rejectedCalls } =
    opened;
  const message = await load('https://tv.test/none.mpd');
  const error = { type: 'TOTAL_FAILURE', message };
  expect(await getEvents('ERROR')).toEqual([error]);
  await player.evaluate((player) => player.play());
  await expect.poll(() => getEvents('ERROR')).toEqual([error, error]);
  // Load several videos at once. Each must replace the previous one, which is still loading.
  await player.evaluate((player, url) => {
    for (const wait of [1, 2, 3]) player.load({ source: { url: `${url}?${wait}` } });
    player.seekTo(10);
    player.setPlaybackRate(0.5);
  }, film);
  expect(await load(film)).toBeUndefined();
  await player.evaluate((player) => player.seekTo(30));
  await waitForPlayback();
  await device.evaluate(({ avplay }) => avplay.fail('PLAYER_ERROR_CONNECTION_FAILED'));
  expect((await getEvents('ERROR')).slice(2)).toMatchObject([{ type: 'SOURCE_ERROR' }]);
  expect(await position()).toBeGreaterThan(30);
  await player.evaluate((player) => player.play());
  await waitForPlayback();
  expect(await position()).toBeGreaterThan(30);

  await page.clock.install();
  await device.evaluate(({ avplay }) => Object.assign(avplay, { skipsSeekCallback: true }));
  await player.evaluate((player) => void player.seekTo(10));
  await page.clock.fastForward(10_000);
  expect(await player.evaluate((player) => player.getIsSeeking())).toBe(false);
  expect(await rejectedCalls()).toEqual([]);
});
