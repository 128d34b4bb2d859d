import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../test/television';
import { openWebPlayer } from '../../../../../test/webPlayer';
import type { ChromecastHandler } from './ChromecastHandler';

withTelevision();

/** Puts a stand-in for the vendor's script into the page, with one receiver in reach. */
function bringReceiver() {
  const listeners = new Map<string, Set<() => void>>();
  const tell = (type: string) => {
    for (const listener of [...(listeners.get(type) ?? [])]) listener();
  };
  const emitter = {
    addEventListener: (type: string, listener: () => void) =>
      void listeners.set(type, (listeners.get(type) ?? new Set()).add(listener)),
    removeEventListener: (type: string, listener: () => void) =>
      void listeners.get(type)?.delete(listener),
  };
  const atRest = { playerState: 'IDLE', isPaused: true, currentTime: 0, duration: 0 };
  const remote: Record<string, unknown> = { ...atRest };
  const change = (part: object) => {
    Object.assign(remote, part);
    tell('anyChanged');
  };
  let idleReason: string | null = null;
  const receiver = {
    state: 'NOT_CONNECTED',
    loaded: [] as { currentTime?: number; media: { url: string; contentType: string } }[],
    /** When the second 0 of a live stream was on air there. */
    startAbsoluteTime: undefined as number | undefined,
    change,
    getPlace: () => [remote.playerState, remote.currentTime],
    countListeners: () => [...listeners.values()].reduce((sum, { size }) => sum + size, 0),
    connect(state: string) {
      receiver.state = state;
      tell('castStateChanged');
    },
    leave() {
      const { currentTime, isPaused, mediaInfo } = remote;
      change({
        savedPlayerState: { currentTime, isPaused, mediaInfo },
        mediaInfo: null,
        ...atRest,
      });
      receiver.connect('NOT_CONNECTED');
    },
  };
  const session = {
    getCastDevice: () => ({ friendlyName: 'Living Room' }),
    getMediaSession: () => ({ idleReason }),
    async loadMedia(request: (typeof receiver.loaded)[number]) {
      receiver.loaded.push(request);
      // The film before, if there is one, ends only now.
      idleReason = 'FINISHED';
      change(atRest);
      idleReason = null;
      const { startAbsoluteTime } = receiver;
      const liveSeekableRange = startAbsoluteTime && { start: 0, end: 9000 };
      const { currentTime = 0 } = request;
      change({ playerState: 'PLAYING', isPaused: false, duration: 20, currentTime });
      change({ liveSeekableRange, mediaInfo: { startAbsoluteTime } });
    },
  };
  const context = {
    ...emitter,
    getCastState: () => receiver.state,
    getCurrentSession: () => (receiver.state === 'CONNECTED' ? session : null),
    requestSession: async () => receiver.connect('CONNECTED'),
    endCurrentSession: () => receiver.leave(),
  };
  const controller = {
    ...emitter,
    playOrPause: () =>
      change(
        remote.isPaused
          ? { playerState: 'PLAYING', isPaused: false }
          : { playerState: 'PAUSED', isPaused: true },
      ),
    seek: () => change({}),
    stop: () => change(atRest),
  };
  const names = new Proxy({}, { get: (_, name) => name });
  const media = {
    GenericMediaMetadata: class {},
    LoadRequest: class {
      constructor(readonly media: object) {}
    },
    MediaInfo: class {
      constructor(
        readonly url: string,
        readonly contentType: string,
      ) {}
    },
    Track: class {
      constructor(readonly trackId: number) {}
    },
    TrackType: names,
    TextTrackType: names,
    PlayerState: names,
    IdleReason: names,
  };
  Object.assign(window, {
    cast: {
      framework: {
        CastContext: { getInstance: () => context },
        CastContextEventType: { CAST_STATE_CHANGED: 'castStateChanged' },
        RemotePlayer: function RemotePlayer() {
          delete remote.savedPlayerState;
          return remote;
        },
        RemotePlayerController: function RemotePlayerController() {
          return controller;
        },
        RemotePlayerEventType: { ANY_CHANGE: 'anyChanged' },
      },
    },
    chrome: { cast: { media } },
  });
  return receiver;
}

test('a film goes on at a receiver, and back on the set where that one was', async () => {
  const { demo, load, page, player, position, seePlaying, toldOf } = await openWebPlayer([], {
    cast: { enabled: true },
  });
  const receiver = await page.evaluateHandle(bringReceiver);
  const film = `${demo.address}/media/clips/city.mp4`;
  await load(film, { startFrom: 5 });
  await seePlaying();

  await player.evaluate((player) => player.startCasting());
  await expect.poll(() => receiver.evaluate(({ loaded }) => loaded.length)).toBe(1);
  const [loaded] = await receiver.evaluate(({ loaded }) => loaded);
  expect(loaded).toMatchObject({ autoplay: true, media: { url: film, contentType: 'video/mp4' } });
  expect(loaded?.currentTime).toBeGreaterThan(5);
  expect((await toldOf('CAST_STATE_CHANGE')).at(-1)).toEqual({
    castState: 'CONNECTED',
    deviceName: 'Living Room',
  });
  expect(await page.locator('#videoplayer.tk-casting').count()).toBe(1);
  expect(await page.locator('video').count()).toBe(0);

  const told = await player.evaluateHandle((player) => {
    const told: unknown[] = [];
    const handler = player.getHandler() as ChromecastHandler;
    handler.onBreaksChange.subscribe((change) => told.push(change));
    handler.onIsPlayingClickableBreakChange.subscribe((change) => told.push(change));
    handler.onIsSkippableStateChange.subscribe((change) => told.push(change));
    return told;
  });
  const breaks = [{ position: 10, duration: 5, isWatched: false }];
  await receiver.evaluate(({ change }, breaks) => {
    const breakClips = [{ id: 'car', clickThroughUrl: 'https://advertiser.test/' }];
    change({ mediaInfo: { breaks, breakClips }, isPlayingBreak: true, breakClipId: 'car' });
    change({ whenSkippable: 5, currentBreakClipTime: 6 });
  }, breaks);
  expect(await told.jsonValue()).toEqual([
    { breaks },
    { isPlayingClickableBreak: true, clickThroughUrl: 'https://advertiser.test/' },
    { isAdSkippable: false },
    { isAdSkippable: true },
  ]);

  await player.evaluate((player) => player.seekTo(14));
  await player.evaluate((player) => player.stopCasting());
  await expect.poll(position).toBeGreaterThan(14);
  expect(await page.locator('video').count()).toBe(1);
  expect(await page.locator('.tk-casting').count()).toBe(0);
  await player.evaluate((player) => player.destroy());
  expect(await receiver.evaluate(({ countListeners }) => countListeners())).toBe(0);
});

test('a receiver that is still connected takes the first film, but none away from the viewer', async () => {
  const { demo, load, page, player, seePlaying, types } = await openWebPlayer([], {
    cast: { enabled: true },
  });
  const receiver = await page.evaluateHandle(bringReceiver);
  const standing = () =>
    player.evaluate((player) => [player.getCastState(), player.getHandler().getId()]);
  await receiver.evaluate(({ connect }) => connect('CONNECTED'));
  await load(`${demo.address}/media/clips/city.mp4`);
  await expect.poll(standing).toEqual(['CONNECTED', 'chromecast']);
  await receiver.evaluate(({ leave }) => leave());
  await seePlaying();
  await receiver.evaluate(({ connect }) => connect('CONNECTED'));
  expect(await standing()).toEqual(['NOT_CONNECTED', 'native']);
  await player.evaluate((player) => player.startCasting());
  await expect.poll(standing).toEqual(['CONNECTED', 'chromecast']);

  const place = () => receiver.evaluate(({ getPlace }) => getPlace());
  await load(`${demo.address}/media/clips/city.mp4`, { startFrom: 3 });
  expect(await place()).toEqual(['PLAYING', 3]);
  expect(await types()).not.toContain('ENDED');
  await load('none', { source: { sourceType: 'RESOLVABLE' } });
  expect(await place()).toEqual(['IDLE', 0]);
  await player.evaluate((player) => player.destroy());
  expect(await page.locator('.tk-casting').count()).toBe(0);
});

test('a live stream goes on where the viewer was, in the same language', async () => {
  const { address, load, page, player, seePlaying } = await openWebPlayer([], {
    cast: { enabled: true },
  });
  const url = address('hours');
  const widevine = { licenseServerUrl: 'https://licences.test/', headers: { a: 'b' } };
  const textTracks = [{ kind: 'subtitles', label: 'English', lang: 'en', src: '/en.vtt' }];
  const date = Date.now() - 3_600_000;
  await load(url, { startFrom: new Date(date), source: { url, drm: { widevine }, textTracks } });
  await player.evaluate((player) => {
    const german = player.getAudioTracks().find(({ lang }) => lang === 'de');
    if (german) player.setCurrentAudioTrack(german);
    player.setCurrentTextTrack(player.getTextTracks().find(({ src }) => src));
  });
  // The vendor's script comes late.
  const receiver = await page.evaluateHandle(bringReceiver);
  await receiver.evaluate((receiver, date) => {
    receiver.startAbsoluteTime = date / 1000 - 5000;
  }, date);
  const castState = () => player.evaluate((player) => player.getCastState());
  await expect.poll(castState).toBe('NOT_CONNECTED');
  await player.evaluate((player) => player.startCasting());
  const time = () => receiver.evaluate(({ getPlace }) => Number(getPlace()[1]));
  await expect.poll(time).toBeGreaterThan(4990);
  expect(await time()).toBeLessThan(5020);
  expect(await receiver.evaluate(({ loaded }) => loaded[0])).toMatchObject({
    activeTrackIds: [0],
    customData: { widevine },
    media: { tracks: [{ language: 'en', trackContentId: '/en.vtt' }] },
  });

  await player.evaluate((player) => player.stopCasting());
  await seePlaying();
  const languages = () =>
    player.evaluate((player) => [
      player.getCurrentAudioTrack()?.lang,
      player.getCurrentTextTrack()?.lang,
    ]);
  await expect.poll(languages).toEqual(['de', 'en']);
  const onAir = await player.evaluate(
    (player) => (player.getStartDate()?.getTime() ?? 0) + player.getCurrentTime() * 1000,
  );
  expect(Math.abs(onAir - date)).toBeLessThan(20_000);
});
