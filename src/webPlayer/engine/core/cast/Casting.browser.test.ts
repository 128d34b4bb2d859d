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
  const receiver = {
    state: 'NOT_CONNECTED',
    loaded: [] as { currentTime?: number; media: { url: string; contentType: string } }[],
    change,
    countListeners: () => [...listeners.values()].reduce((sum, { size }) => sum + size, 0),
    connect(state: string) {
      receiver.state = state;
      tell('castStateChanged');
    },
    leave() {
      const { currentTime, isPaused } = remote;
      change({ savedPlayerState: { currentTime, isPaused }, ...atRest });
      receiver.connect('NOT_CONNECTED');
    },
  };
  const session = {
    getCastDevice: () => ({ friendlyName: 'Living Room' }),
    getMediaSession: () => null,
    async loadMedia(request: (typeof receiver.loaded)[number]) {
      receiver.loaded.push(request);
      const { currentTime = 0 } = request;
      change({ playerState: 'PLAYING', isPaused: false, duration: 20, currentTime });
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
  const { demo, load, page, player, seePlaying } = await openWebPlayer([], {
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
});
