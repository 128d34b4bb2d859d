/*
 * Runs the advertising plugins in a browser page against mocked SDKs and checks what they report.
 * Each test opens a player through one helper, which collects the payloads of the plugin's events
 * in an array inside the page. The test then fires SDK events or moves the playback position, and
 * compares the payloads with the expected ones. That array is shared state: taking the payloads
 * empties it, whereas waiting for one leaves it untouched, so the order of these calls decides
 * what a later check sees.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../../test/television';
import { openWebPlayer } from '../../../../../../test/webPlayer';
import type { GoogleImaClientSidePlugin } from './GoogleImaClientSidePlugin';
import type { GoogleImaDaiPlugin } from './GoogleImaDaiPlugin';
import type { StreamManager } from './googleIma';
import type { YospaceSsaiPlugin } from './YospaceSsaiPlugin';

withTelevision();

/** Opens a player with one advertising plugin. Records the payloads of the plugin's events. */
async function openWithPlugin(name: string, config?: object) {
  const opened = await openWebPlayer([
    [`core/plugins/advertising/${name}Plugin`, `add${name}`, config],
  ]);
  // Keep the array in the page and hold only a handle to it, because the listener runs there and
  // goes on adding payloads after this call has returned.
  const payloads = await opened.player.evaluateHandle((player) => {
    const payloads: object[] = [];
    // Read the registered name from the configuration: `yospaceSsai`, for example, differs from
    // the `YospaceSsai` of the module path.
    const [{ name = '' } = {}] = player.getConfig().plugins;
    const plugin = player.getPluginByName(name) as YospaceSsaiPlugin;
    const getEventTypes = [
      'CUE_POINTS_CHANGED',
      'IS_PLAYING_BREAK_CHANGED',
      'IS_PLAYING_CLICKABLE_BREAK_CHANGED',
      'IS_SKIPPABLE_STATE_CHANGED',
      'IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED',
    ] as const;
    plugin
      .createSubscriptionContext()
      .on([...getEventTypes], (_, payload) => payloads.push(payload));
    return payloads;
  });
  const film = `${opened.demo.address}/media/clips/city.mp4`;
  return {
    ...opened,
    loadFilm: (request = {}) => opened.load(film, request),
    /** Returns the payloads of the plugin's events since the previous call. */
    takePayloads: () => payloads.evaluate((payloads) => payloads.splice(0)),
    // Polls until a payload contains the expected properties. Payloads stay in the array, so one
    // that arrived earlier and hasn't been taken also matches.
    expectPayload: (expected: object) =>
      expect.poll(() => payloads.jsonValue()).toContainEqual(expect.objectContaining(expected)),
  };
}

test('the break of a stream with advertisements can be clicked and skipped', async () => {
  const { loadFilm, takePayloads, page, player, position, expectPayload } =
    await openWithPlugin('YospaceSsai');
  // Start half a second before the break, so that playback enters it only after the cue points
  // have been reported.
  await loadFilm({ startFrom: 0.5 });
  // Mock a session of the Yospace SDK with one break, whose second advertisement can be skipped.
  await player.evaluate((player) => {
    // Times are in milliseconds, as in the SDK. A skip offset of -1 means that the advertisement
    // can't be skipped, and 0 that it can be skipped at once.
    const advert = (seconds: number, skipOffset: number) => ({
      getDuration: () => seconds * 1000,
      getSkipOffset: () => skipOffset,
      getLinearCreative: () => ({
        getClickThroughUrl: () => 'https://advertiser.test/',
        onClickThrough: () => document.body.setAttribute('data-clicked', ''),
      }),
    });
    (player.getPluginByName('yospaceSsai') as YospaceSsaiPlugin).setSession({
      getAdBreaks: () => [
        { getStart: () => 1000, getAdverts: () => [advert(0.5, -1), advert(13.5, 0)] },
      ],
    });
  });
  // The break ends at 1 + 0.5 + 13.5 = 15 seconds. Nothing else is reported yet, because the
  // position is still before second 1.
  expect(await takePayloads()).toEqual([{ cuePoints: [{ start: 1, end: 15, played: false }] }]);
  await expectPayload({ isPlayingBreak: true });
  await expectPayload({
    isPlayingClickableBreak: true,
    clickThroughUrl: 'https://advertiser.test/',
  });
  // Only the second advertisement, from second 1.5, is skippable. Waiting for this guarantees the
  // clip index of 1 expected below.
  await expectPayload({ isAdSkippable: true });

  const result = await player.evaluate((player) => {
    const plugin = player.getPluginByName('yospaceSsai') as YospaceSsaiPlugin;
    const { interceptors } = player.getServices();
    // Read the status before the skip, which moves the position out of the break.
    const status = plugin.getBreakStatus();
    plugin.onClickThroughClicked();
    plugin.skipCurrentAd();
    return {
      status,
      time: interceptors.runInterceptors('STREAM_TIME_TO_CONTENT_TIME', 20),
      back: interceptors.runInterceptors('CONTENT_TIME_TO_STREAM_TIME', 6),
    };
  });
  // The break takes 14 seconds, so second 20 of the stream is second 6 of the film, and back.
  expect(result).toMatchObject({
    status: { breakClipCount: 2, breakClipIndex: 1, currentBreakClipDuration: 13.5 },
    time: 6,
    back: 20,
  });
  expect(await page.locator('[data-clicked]').count()).toBe(1);
  await expectPayload({ cuePoints: [{ start: 1, end: 15, played: true }] });
  await expectPayload({ isPlayingBreak: false });
  expect(await position()).toBeGreaterThanOrEqual(15);

  // Seek into the first break while the film is paused, and then play the second break to the end of
  // the film. Only the second break counts as played.
  const advert = { duration: 9 };
  // The breaks last from 0 to 9 and from 12 to 21. The final half second of the film must lie in
  // the second one for it to count as played.
  const breaks = [0, 12].map((start) => ({ start, adverts: [advert] }));
  await player.evaluate((player, breaks) => {
    player.pause();
    (player.getPluginByName('yospaceSsai') as YospaceSsaiPlugin).setSchedule(breaks);
    return player.seekTo(2);
  }, breaks);
  await expectPayload({ isPlayingBreak: true });
  await player.evaluate((player) => {
    // Start the seek before playback: playing at second 2 would mark the first break as played.
    player.seekTo(player.getDuration() - 0.5);
    return player.play();
  });
  await expect.poll(() => player.evaluate((player) => player.getHasEnded())).toBe(true);
  const payloads = await takePayloads();
  // The end of the film closes the break even though the position is still inside it. These
  // advertisements have no link and can't be skipped, so no other property changes.
  expect(payloads.at(-1)).toEqual({ isPlayingBreak: false });
  const [first, last] = breaks.map(({ start }) => ({ start, end: start + 9 }));
  expect(payloads).toContainEqual({
    cuePoints: [
      { ...first, played: false },
      { ...last, played: true },
    ],
  });
});

test('the film is paused while the SDK plays an advertisement', async () => {
  const { loadFilm, takePayloads, page, player, expectPayload, waitForPlayback, getEventTypes } =
    await openWithPlugin('GoogleImaClientSide', { adTagUrl: 'https://advertiser.test/tag' });
  // Mock the Google IMA SDK. The value of each event type is its name.
  const manager = await page.evaluateHandle(() => {
    class Emitter extends EventTarget {
      fire(type: string) {
        // One event shape serves both the loader and the manager. `ad` and `manager` are declared
        // further down, which works because nothing fires before they are initialized.
        this.dispatchEvent(
          Object.assign(new Event(type), { getAd: () => ad, getAdsManager: () => manager }),
        );
      }
      destroy() {}
    }
    const ad = {
      getDuration: () => 30,
      getAdPodInfo: () => ({
        getAdPosition: () => 2,
        getTotalAds: () => 3,
        getTimeOffset: () => 0,
      }),
    };
    const manager = Object.assign(new Emitter(), {
      init() {},
      resize() {},
      // A break before the film and, as the negative time denotes, one after it.
      getCuePoints: () => [0, -1],
      getRemainingTime: () => 17,
      getAdSkippableState: () => true,
      commands: [] as string[],
      pause: () => void manager.commands.push('pause'),
      resume: () => void manager.commands.push('resume'),
      // The order matters: the start of a break resets the skippable state to false, so the
      // skippable event must come last.
      start() {
        manager.fire('CONTENT_PAUSE_REQUESTED');
        manager.fire('STARTED');
        manager.fire('SKIPPABLE_STATE_CHANGED');
      },
    });
    const Type = new Proxy({}, { get: (_, name) => name });
    const ima = {
      AdDisplayContainer: class extends Emitter {
        initialize() {}
      },
      AdsLoader: class extends Emitter {
        requestAds() {
          this.fire('ADS_MANAGER_LOADED');
        }
        contentComplete() {}
      },
      AdsRequest: class {},
      AdErrorEvent: { Type },
      AdEvent: { Type },
      AdsManagerLoadedEvent: { Type },
      ViewMode: {},
    };
    Object.assign(window, { google: { ima } });
    return manager;
  });
  await loadFilm({ autoplay: 'NO' });
  await expect.poll(getEventTypes).toContain('READY');
  // The SDK is available and the video is ready, but advertisements are requested only once the
  // film plays.
  expect(await takePayloads()).toEqual([]);
  await player.evaluate((player) => player.play());
  await expectPayload({ isAdSkippable: true });
  const [first, ...others] = await takePayloads();
  // The second start isn't compared, because -1 has been converted to the duration of the film.
  expect(first).toMatchObject({ cuePoints: [{ start: 0, played: false }, { played: false }] });
  expect(others).toEqual(
    expect.arrayContaining([{ isPlayingBreak: true }, { isPictureInPictureAllowed: false }]),
  );
  // Asks the handler, thus the film itself, whereas the function of the same name below asks the
  // player, which stands for the advertisement during a break.
  const getState = () =>
    player.evaluate((player) => {
      const plugin = player.getPluginByName('googleImaClientSide') as GoogleImaClientSidePlugin;
      return [player.getHandler().getIsPaused(), plugin.getBreakStatus()?.currentBreakClipTime];
    });
  // Pause and play: this must affect the advertisement, not the film.
  const result = await player.evaluate((player) => {
    const getState = () => [player.getIsPaused(), player.getIsPlaying()];
    const before = getState();
    player.pause();
    const after = getState();
    player.play();
    return [before, after, getState()];
  });
  expect(result).toEqual([
    [false, true],
    [true, false],
    [false, true],
  ]);
  expect(await manager.evaluate(({ commands }) => commands)).toEqual(['pause', 'resume']);
  // The film has stayed paused, and 30 - 17 = 13 seconds of the advertisement have passed.
  expect(await getState()).toEqual([true, 13]);
  await manager.evaluate((manager) => manager.fire('CONTENT_RESUME_REQUESTED'));
  await waitForPlayback();
  expect(await getState()).toEqual([false, undefined]);
});

test('a stream manager reports the stream and its breaks', async () => {
  const { loadFilm, takePayloads, player } = await openWithPlugin('GoogleImaDai');
  await loadFilm();
  const result = await player.evaluate((player) => {
    const Type = new Proxy({}, { get: (_, name) => name });
    // Must precede `setStreamManager`, which returns without listening if it finds no SDK event
    // types.
    Object.assign(window, { google: { ima: { dai: { api: { StreamEvent: { Type } } } } } });
    const plugin = player.getPluginByName('googleImaDai') as GoogleImaDaiPlugin;
    const streams = new EventTarget();
    const fire = (type: string, data = {}) =>
      streams.dispatchEvent(Object.assign(new Event(type), { getStreamData: () => data }));
    const ids: unknown[] = [];
    plugin.on('LOADED', ({ originalEvent }) => ids.push(originalEvent));
    plugin.setStreamManager(streams as unknown as StreamManager);
    fire('LOADED');
    fire('CUEPOINTS_CHANGED', { cuepoints: [{ start: 5, end: 9, played: false }] });
    fire('AD_BREAK_STARTED');
    fire('AD_PROGRESS', {
      adProgressData: { adPosition: 1, totalAds: 2, currentTime: 1, duration: 4 },
    });
    const status = plugin.getBreakStatus();
    // Loading another video resets the plugin before the load fails, so the rejection is
    // irrelevant here.
    player.load({ source: { url: 'none' } }).catch(() => {});
    // Expect no reaction to this event, because it belongs to the previous video.
    fire('AD_BREAK_STARTED');
    return { status, loaded: ids.length, isActive: plugin.getIsActive() };
  });
  expect(result).toMatchObject({ status: { breakClipIndex: 0 }, loaded: 1, isActive: false });
  // The last three payloads come from the reset, as no end of the break was fired.
  expect(await takePayloads()).toEqual([
    { cuePoints: [{ start: 5, end: 9, played: false }] },
    { isPlayingBreak: true },
    { isPlayingClickableBreak: true },
    { cuePoints: [] },
    { isPlayingBreak: false },
    { isPlayingClickableBreak: false },
  ]);
});
