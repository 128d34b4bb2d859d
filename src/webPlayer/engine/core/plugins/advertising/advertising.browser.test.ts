import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../../test/television';
import { openWebPlayer } from '../../../../../../test/webPlayer';
import type { GoogleImaClientSidePlugin } from './GoogleImaClientSidePlugin';
import type { GoogleImaDaiPlugin } from './GoogleImaDaiPlugin';
import type { StreamManager } from './googleIma';
import type { YospaceSsaiPlugin } from './YospaceSsaiPlugin';

withTelevision();

/** A film that waits at its start, with one of the plugins, and what that one tells. */
async function openFilm(name: string, config?: object) {
  const opened = await openWebPlayer([
    [`core/plugins/advertising/${name}Plugin`, `add${name}`, config],
  ]);
  const told = await opened.player.evaluateHandle((player) => {
    const told: object[] = [];
    const [{ name = '' } = {}] = player.getConfig().plugins;
    const plugin = player.getPluginByName(name) as YospaceSsaiPlugin;
    const types = [
      'CUE_POINTS_CHANGED',
      'IS_PLAYING_BREAK_CHANGED',
      'IS_PLAYING_CLICKABLE_BREAK_CHANGED',
      'IS_SKIPPABLE_STATE_CHANGED',
      'IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED',
    ] as const;
    plugin.createSubscriptionContext().on([...types], (_, payload) => told.push(payload));
    return told;
  });
  const film = `${opened.demo.address}/media/clips/city.mp4`;
  return {
    ...opened,
    loadFilm: (request = {}) => opened.load(film, request),
    /** What was told since the last time. */
    news: () => told.evaluate((told) => told.splice(0)),
    seeNews: (expected: object) =>
      expect.poll(() => told.jsonValue()).toContainEqual(expect.objectContaining(expected)),
  };
}

test('a stream with advertisements in it tells of its break, which can be clicked and skipped', async () => {
  const { loadFilm, news, page, player, position, seeNews } = await openFilm('YospaceSsai');
  await loadFilm({ startFrom: 0.5 });
  // As the vendor's script tells of them.
  await player.evaluate((player) => {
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
  expect(await news()).toEqual([{ cuePoints: [{ start: 1, end: 15, played: false }] }]);
  await seeNews({ isPlayingBreak: true });
  await seeNews({ isPlayingClickableBreak: true, clickThroughUrl: 'https://advertiser.test/' });
  await seeNews({ isAdSkippable: true });

  const seen = await player.evaluate((player) => {
    const plugin = player.getPluginByName('yospaceSsai') as YospaceSsaiPlugin;
    const { interceptors } = player.getServices();
    const status = plugin.getBreakStatus();
    plugin.onClickThroughClicked();
    plugin.skipCurrentAd();
    return {
      status,
      time: interceptors.runInterceptors('STREAM_TIME_TO_CONTENT_TIME', 20),
      back: interceptors.runInterceptors('CONTENT_TIME_TO_STREAM_TIME', 6),
    };
  });
  expect(seen).toMatchObject({
    status: { breakClipCount: 2, breakClipIndex: 1, currentBreakClipDuration: 13.5 },
    time: 6,
    back: 20,
  });
  expect(await page.locator('[data-clicked]').count()).toBe(1);
  await seeNews({ cuePoints: [{ start: 1, end: 15, played: true }] });
  await seeNews({ isPlayingBreak: false });
  expect(await position()).toBeGreaterThanOrEqual(15);

  // The viewer looks into one break, and sees another one to the end of the film.
  const advert = { duration: 9 };
  const breaks = [0, 12].map((start) => ({ start, adverts: [advert] }));
  await player.evaluate((player, breaks) => {
    player.pause();
    (player.getPluginByName('yospaceSsai') as YospaceSsaiPlugin).setSchedule(breaks);
    return player.seekTo(2);
  }, breaks);
  await seeNews({ isPlayingBreak: true });
  await player.evaluate((player) => {
    player.seekTo(player.getDuration() - 0.5);
    return player.play();
  });
  await expect.poll(() => player.evaluate((player) => player.getHasEnded())).toBe(true);
  const told = await news();
  expect(told.at(-1)).toEqual({ isPlayingBreak: false });
  const [first, last] = breaks.map(({ start }) => ({ start, end: start + 9 }));
  expect(told).toContainEqual({
    cuePoints: [
      { ...first, played: false },
      { ...last, played: true },
    ],
  });
});

test('the film waits while the vendor shows an advertisement', async () => {
  const { loadFilm, news, page, player, seeNews, seePlaying, types } = await openFilm(
    'GoogleImaClientSide',
    { adTagUrl: 'https://advertiser.test/tag' },
  );
  // As the vendor's script, which raises an event for each of these names.
  const manager = await page.evaluateHandle(() => {
    class Emitter extends EventTarget {
      tell(type: string) {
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
      getCuePoints: () => [0, -1],
      getRemainingTime: () => 17,
      getAdSkippableState: () => true,
      asked: [] as string[],
      pause: () => void manager.asked.push('pause'),
      resume: () => void manager.asked.push('resume'),
      start() {
        manager.tell('CONTENT_PAUSE_REQUESTED');
        manager.tell('STARTED');
        manager.tell('SKIPPABLE_STATE_CHANGED');
      },
    });
    const Type = new Proxy({}, { get: (_, name) => name });
    const ima = {
      AdDisplayContainer: class extends Emitter {
        initialize() {}
      },
      AdsLoader: class extends Emitter {
        requestAds() {
          this.tell('ADS_MANAGER_LOADED');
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
  await expect.poll(types).toContain('READY');
  expect(await news()).toEqual([]);
  await player.evaluate((player) => player.play());
  await seeNews({ isAdSkippable: true });
  const [told, ...others] = await news();
  expect(told).toMatchObject({ cuePoints: [{ start: 0, played: false }, { played: false }] });
  expect(others).toEqual(
    expect.arrayContaining([{ isPlayingBreak: true }, { isPictureInPictureAllowed: false }]),
  );
  const standing = () =>
    player.evaluate((player) => {
      const plugin = player.getPluginByName('googleImaClientSide') as GoogleImaClientSidePlugin;
      return [player.getHandler().getIsPaused(), plugin.getBreakStatus()?.currentBreakClipTime];
    });
  // It is the advertisement that the viewer pauses.
  const seen = await player.evaluate((player) => {
    const standing = () => [player.getIsPaused(), player.getIsPlaying()];
    const before = standing();
    player.pause();
    const after = standing();
    player.play();
    return [before, after, standing()];
  });
  expect(seen).toEqual([
    [false, true],
    [true, false],
    [false, true],
  ]);
  expect(await manager.evaluate(({ asked }) => asked)).toEqual(['pause', 'resume']);
  expect(await standing()).toEqual([true, 13]);
  await manager.evaluate((manager) => manager.tell('CONTENT_RESUME_REQUESTED'));
  await seePlaying();
  expect(await standing()).toEqual([false, undefined]);
});

test('a service that puts advertisements in tells of the stream and of its breaks', async () => {
  const { loadFilm, news, player } = await openFilm('GoogleImaDai');
  await loadFilm();
  const seen = await player.evaluate((player) => {
    const Type = new Proxy({}, { get: (_, name) => name });
    Object.assign(window, { google: { ima: { dai: { api: { StreamEvent: { Type } } } } } });
    const plugin = player.getPluginByName('googleImaDai') as GoogleImaDaiPlugin;
    const streams = new EventTarget();
    const tell = (type: string, data = {}) =>
      streams.dispatchEvent(Object.assign(new Event(type), { getStreamData: () => data }));
    const ids: unknown[] = [];
    plugin.on('LOADED', ({ originalEvent }) => ids.push(originalEvent));
    plugin.setStreamManager(streams as unknown as StreamManager);
    tell('LOADED');
    tell('CUEPOINTS_CHANGED', { cuepoints: [{ start: 5, end: 9, played: false }] });
    tell('AD_BREAK_STARTED');
    tell('AD_PROGRESS', {
      adProgressData: { adPosition: 1, totalAds: 2, currentTime: 1, duration: 4 },
    });
    const status = plugin.getBreakStatus();
    player.load({ source: { url: 'none' } }).catch(() => {});
    // It is no longer the one of this video.
    tell('AD_BREAK_STARTED');
    return { status, loaded: ids.length, isActive: plugin.getIsActive() };
  });
  expect(seen).toMatchObject({ status: { breakClipIndex: 0 }, loaded: 1, isActive: false });
  expect(await news()).toEqual([
    { cuePoints: [{ start: 5, end: 9, played: false }] },
    { isPlayingBreak: true },
    { isPlayingClickableBreak: true },
    { cuePoints: [] },
    { isPlayingBreak: false },
    { isPlayingClickableBreak: false },
  ]);
});
