/*
 * Checks that events of real plugin classes reach the state of the controls, and that nothing
 * reaches it after unsubscribing. `createPlayer` connects one plugin, a fake player and a fresh
 * state through `followPlugins`. Each case then emits its events twice, once before and once after
 * the subscriptions end.
 */
import { expect, test } from 'vitest';
import { EventEmitter } from '../../../foundation/EventEmitter';
import { noop } from '../../../foundation/values';
import type { PlayerEvents } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import type { AdvertisingEvents } from '../../engine/core/plugins/advertising/AdvertisingPluginBase';
import { GoogleImaClientSidePlugin } from '../../engine/core/plugins/advertising/GoogleImaClientSidePlugin';
import { GoogleImaDaiPlugin } from '../../engine/core/plugins/advertising/GoogleImaDaiPlugin';
import { VelmoraAdvertisingPlugin } from '../../engine/core/plugins/advertising/VelmoraAdvertisingPlugin';
import { YospaceSsaiPlugin } from '../../engine/core/plugins/advertising/YospaceSsaiPlugin';
import { followPlugins } from './followPlugins';
import { createUiState, type PlayerUiState } from './state';

/** Creates a player with one plugin, and the state of its controls. */
function createPlayer(
  Plugin: new (player: Player) => EventEmitter<AdvertisingEvents>,
  { castState = 'NOT_CONNECTED', isFullscreenAllowed = true },
) {
  const player = Object.assign(new EventEmitter<PlayerEvents>(), {
    // Returns the single plugin if the given check accepts it, so `followPlugins` finds no other
    // kind. `plugin` is declared further down, which works only because this function isn't called
    // until the plugin has been constructed.
    findPlugin: (isWanted: (plugin: object) => boolean) => (isWanted(plugin) ? plugin : undefined),
    getCastState: () => castState,
    getServices: () => ({ interceptors: { add: noop }, log: { createLogger: noop } }),
  }) as unknown as Player;
  const plugin = new Plugin(player);
  const state = createUiState();
  // The last argument stands for the page's permission, which the fullscreen cases combine with
  // that of the plugin.
  const unsubscribe = followPlugins(player, state, () => isFullscreenAllowed);
  return { end: unsubscribe, plugin, state };
}

/**
 * Matches `breaks` below: a cue point from 10 to 15 becomes a break that starts at 10 and lasts 5,
 * and `played` becomes `isWatched`.
 */
const cuePoints = [{ start: 10, end: 15, played: true }];
const breaks = [{ startTime: 10, duration: 5, isWatched: true }];
const clickThroughUrl = 'https://advertiser.test/';

// Each row holds a name, the arguments for `createPlayer`, the payloads by event and the expected
// part of the state. In the row where a receiver is connected and the plugin is
// `YospaceSsaiPlugin`, the cue points give an empty change, so `breaks` stays empty. The same cue
// points from `VelmoraAdvertisingPlugin` do arrive, because that plugin's breaks are merged
// whatever the cast state is.
test.each<
  [
    string,
    Parameters<typeof createPlayer>,
    Partial<{ [Type in keyof AdvertisingEvents]: AdvertisingEvents[Type] }>,
    Partial<PlayerUiState>,
  ]
>([
  [
    'a client-side break can always be clicked',
    [GoogleImaClientSidePlugin, {}],
    {
      CUE_POINTS_CHANGED: { cuePoints },
      IS_PLAYING_BREAK_CHANGED: { isPlayingBreak: true },
      IS_FULLSCREEN_ALLOWED_CHANGED: { isFullscreenAllowed: false },
      IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED: { isPictureInPictureAllowed: false },
    },
    {
      breaks,
      isPlayingBreak: true,
      isPlayingClickableBreak: true,
      isFullscreenAllowed: false,
      isPipAllowed: false,
    },
  ],
  [
    'a page that forbids fullscreen overrules the plugin',
    [GoogleImaClientSidePlugin, { isFullscreenAllowed: false }],
    { IS_FULLSCREEN_ALLOWED_CHANGED: { isFullscreenAllowed: true } },
    { isFullscreenAllowed: false },
  ],
  [
    'a break in the stream is not always clickable',
    [GoogleImaDaiPlugin, {}],
    { IS_PLAYING_BREAK_CHANGED: { isPlayingBreak: true } },
    { isPlayingBreak: true, isPlayingClickableBreak: false },
  ],
  [
    'an advertisement has a page of the advertiser and can be skipped',
    [YospaceSsaiPlugin, {}],
    {
      IS_PLAYING_CLICKABLE_BREAK_CHANGED: { isPlayingClickableBreak: true, clickThroughUrl },
      IS_SKIPPABLE_STATE_CHANGED: { isAdSkippable: true },
    },
    { isPlayingClickableBreak: true, clickThroughUrl, isBreakSkippable: true },
  ],
  [
    'breaks are ignored while a Chromecast receiver plays the video',
    [YospaceSsaiPlugin, { castState: 'CONNECTED' }],
    { CUE_POINTS_CHANGED: { cuePoints } },
    { breaks: [] },
  ],
  [
    'breaks of the service also apply to a Chromecast receiver',
    [VelmoraAdvertisingPlugin, { castState: 'CONNECTED' }],
    { CUE_POINTS_CHANGED: { cuePoints } },
    { breaks },
  ],
])('plugin events update the controls: %s', (_, given, events, expected) => {
  const { end: unsubscribe, plugin, state } = createPlayer(...given);
  // Taken after subscribing and before the first event, so it includes anything merged during the
  // subscription itself.
  const before = state.get();
  const emitEvents = () => {
    // Emits in the order in which the row lists its events.
    for (const [type, payload] of Object.entries(events)) {
      plugin.emit(type as keyof AdvertisingEvents, payload as never);
    }
  };
  emitEvents();
  expect(state.get()).toMatchObject(expected);
  unsubscribe();
  // Puts the earlier values back, so that a listener left behind would show up as a difference
  // after the second round. `clickThroughUrl` is reset by name because merging `before` can't
  // remove a key that `before` lacks. `toEqual` treats a key with the value `undefined` like a
  // missing one.
  state.merge({ ...before, clickThroughUrl: undefined });
  emitEvents();
  expect(state.get()).toEqual(before);
});
