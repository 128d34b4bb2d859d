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

/** A player with one plugin, and what its controls know. */
function open(
  Plugin: new (player: Player) => EventEmitter<AdvertisingEvents>,
  { castState = 'NOT_CONNECTED', isFullscreenAllowed = true },
) {
  const player = Object.assign(new EventEmitter<PlayerEvents>(), {
    findPlugin: (isWanted: (plugin: object) => boolean) => (isWanted(plugin) ? plugin : undefined),
    getCastState: () => castState,
    getServices: () => ({ interceptors: { add: noop }, log: { createLogger: noop } }),
  }) as unknown as Player;
  const plugin = new Plugin(player);
  const state = createUiState();
  const end = followPlugins(player, state, () => isFullscreenAllowed);
  return { end, plugin, state };
}

const cuePoints = [{ start: 10, end: 15, played: true }];
const breaks = [{ startTime: 10, duration: 5, isWatched: true }];
const clickThroughUrl = 'https://advertiser.test/';

test.each<
  [
    string,
    Parameters<typeof open>,
    Partial<{ [Type in keyof AdvertisingEvents]: AdvertisingEvents[Type] }>,
    Partial<PlayerUiState>,
  ]
>([
  [
    'a break over the picture, which can always be clicked',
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
    'a page that does not let its viewer fill the screen',
    [GoogleImaClientSidePlugin, { isFullscreenAllowed: false }],
    { IS_FULLSCREEN_ALLOWED_CHANGED: { isFullscreenAllowed: true } },
    { isFullscreenAllowed: false },
  ],
  [
    'a break in the stream',
    [GoogleImaDaiPlugin, {}],
    { IS_PLAYING_BREAK_CHANGED: { isPlayingBreak: true } },
    { isPlayingBreak: true, isPlayingClickableBreak: false },
  ],
  [
    'the page of an advertiser',
    [YospaceSsaiPlugin, {}],
    {
      IS_PLAYING_CLICKABLE_BREAK_CHANGED: { isPlayingClickableBreak: true, clickThroughUrl },
      IS_SKIPPABLE_STATE_CHANGED: { isAdSkippable: true },
    },
    { isPlayingClickableBreak: true, clickThroughUrl, isBreakSkippable: true },
  ],
  [
    'the breaks here while a receiver plays',
    [YospaceSsaiPlugin, { castState: 'CONNECTED' }],
    { CUE_POINTS_CHANGED: { cuePoints } },
    { breaks: [] },
  ],
  [
    'those of the service, which are the same there',
    [VelmoraAdvertisingPlugin, { castState: 'CONNECTED' }],
    { CUE_POINTS_CHANGED: { cuePoints } },
    { breaks },
  ],
])('the controls learn of %s', (_, given, events, known) => {
  const { end, plugin, state } = open(...given);
  const before = state.get();
  const tell = () => {
    for (const [type, payload] of Object.entries(events)) {
      plugin.emit(type as keyof AdvertisingEvents, payload as never);
    }
  };
  tell();
  expect(state.get()).toMatchObject(known);
  end();
  state.merge({ ...before, clickThroughUrl: undefined });
  tell();
  expect(state.get()).toEqual(before);
});
