/*
 * Connects the plugins a player may have to the state of the controls. Plugins are looked up once,
 * when `followPlugins` is called, and one that isn't found is skipped. For advertising plugins, a
 * table per plugin turns events into state changes; the replay, annotation and AirPlay plugins are
 * connected one by one. Every subscription leaves a function in `cleanups`, and the returned
 * function runs them all.
 */
import { CastStates } from '../../engine/core/constants';
import type { Player } from '../../engine/core/Player';
import {
  AirPlayEvents,
  AirPlayStates,
  isAirPlayPlugin,
} from '../../engine/core/plugins/AirPlayPlugin';
import type {
  AdvertisingEvents,
  AdvertisingPluginBase,
} from '../../engine/core/plugins/advertising/AdvertisingPluginBase';
import { cuePointsToBreaks } from '../../engine/core/plugins/advertising/breaks';
import { isGoogleImaClientSidePlugin } from '../../engine/core/plugins/advertising/GoogleImaClientSidePlugin';
import { isGoogleImaDaiPlugin } from '../../engine/core/plugins/advertising/GoogleImaDaiPlugin';
import { isVelmoraAdvertisingPlugin } from '../../engine/core/plugins/advertising/VelmoraAdvertisingPlugin';
import { isYospaceSsaiPlugin } from '../../engine/core/plugins/advertising/YospaceSsaiPlugin';
import { isReplayPlugin, ReplayEvents } from '../../engine/core/plugins/ReplayPlugin';
import {
  isVelmoraVodAnnotationsPlugin,
  VodAnnotationsEvents,
} from '../../engine/core/plugins/VelmoraVodAnnotationsPlugin';
import type { PlayerUiState, UiState } from './state';

/** For each event of an advertising plugin, the changes to the state of the controls. */
type Changes = {
  /**
   * Entries are optional, because each plugin is given only the events that matter for it.
   */
  [Type in keyof AdvertisingEvents]?: (payload: AdvertisingEvents[Type]) => Partial<PlayerUiState>;
};

/**
 * Updates the state of the controls when a plugin of the player sends an event. Returns a function that
 * unsubscribes.
 */
export function followPlugins(
  player: Player,
  { merge }: UiState,
  /** Whether the page that contains the player allows fullscreen. */
  isFullscreenAllowedByPage: () => boolean,
) {
  const cleanups: (() => void)[] = [];

  const breaks: Changes['CUE_POINTS_CHANGED'] = ({ cuePoints }) => ({
    breaks: cuePointsToBreaks(cuePoints),
  });
  /**
   * Updates the advertisement breaks, except while a Chromecast receiver plays the video: the receiver
   * reports its own breaks.
   */
  const breaksUnlessCasting: Changes['CUE_POINTS_CHANGED'] = (payload) =>
    player.getCastState() === CastStates.CONNECTED ? {} : breaks(payload);

  // Subscribes to exactly the events that are keys of `changes` and merges what the matching
  // function returns. An event without an entry therefore leaves the state alone.
  function subscribe(plugin: AdvertisingPluginBase | undefined, changes: Changes) {
    if (!plugin) return;
    const listeners = plugin.createSubscriptionContext();
    listeners.on(Object.keys(changes) as (keyof Changes)[], (type, payload) => {
      // The cast is needed because TypeScript can't relate the type of the event to its payload in
      // a generic lookup.
      const change = changes[type] as (payload: unknown) => Partial<PlayerUiState>;
      merge(change(payload));
    });
    cleanups.push(listeners.unsubscribe);
  }
  subscribe(player.findPlugin(isGoogleImaClientSidePlugin), {
    CUE_POINTS_CHANGED: breaksUnlessCasting,
    // This plugin's table has no entry for clickable breaks, so a break counts as clickable from
    // its start to its end.
    IS_PLAYING_BREAK_CHANGED: ({ isPlayingBreak }) => ({
      isPlayingBreak,
      isPlayingClickableBreak: isPlayingBreak,
    }),
    IS_SKIPPABLE_STATE_CHANGED: ({ isAdSkippable }) => ({ isBreakSkippable: isAdSkippable }),
    // Both the page and the plugin must agree: if the page forbids fullscreen, a plugin that
    // allows it still gives false. The page is asked again at each event, so its answer may change
    // over time.
    IS_FULLSCREEN_ALLOWED_CHANGED: ({ isFullscreenAllowed }) => ({
      isFullscreenAllowed: isFullscreenAllowedByPage() && isFullscreenAllowed,
    }),
    IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED: ({ isPictureInPictureAllowed }) => ({
      isPipAllowed: isPictureInPictureAllowed,
    }),
  });
  subscribe(player.findPlugin(isGoogleImaDaiPlugin), {
    CUE_POINTS_CHANGED: breaksUnlessCasting,
    // Leaves `isPlayingClickableBreak` alone, since the start of a break in the stream doesn't
    // mean that it can be clicked. The next entry reports that separately.
    IS_PLAYING_BREAK_CHANGED: ({ isPlayingBreak }) => ({ isPlayingBreak }),
    IS_PLAYING_CLICKABLE_BREAK_CHANGED: ({ isPlayingClickableBreak }) => ({
      isPlayingClickableBreak,
    }),
  });
  subscribe(player.findPlugin(isYospaceSsaiPlugin), {
    CUE_POINTS_CHANGED: breaksUnlessCasting,
    IS_PLAYING_BREAK_CHANGED: ({ isPlayingBreak }) => ({ isPlayingBreak }),
    // The address and the flag are merged together, so a new break can't be combined with the
    // address of an earlier one.
    IS_PLAYING_CLICKABLE_BREAK_CHANGED: ({ clickThroughUrl, isPlayingClickableBreak }) => ({
      clickThroughUrl,
      isPlayingClickableBreak,
    }),
    IS_SKIPPABLE_STATE_CHANGED: ({ isAdSkippable }) => ({ isBreakSkippable: isAdSkippable }),
  });
  // Uses `breaks` directly, so these cue points are also merged while a receiver is connected.
  subscribe(player.findPlugin(isVelmoraAdvertisingPlugin), { CUE_POINTS_CHANGED: breaks });

  const replay = player.findPlugin(isReplayPlugin);
  if (replay) {
    // Reads the state from the plugin instead of the payload, so the same function serves for the
    // first value and for later events.
    const update = () => merge({ replayState: replay.getState() });
    update();
    replay.on(ReplayEvents.REPLAY_STATE_CHANGED, update);
    // `off` gets the same function that was passed to `on`; a new arrow function would not match
    // the registered one.
    cleanups.push(() => void replay.off(ReplayEvents.REPLAY_STATE_CHANGED, update));
  }

  // `chapters` is `undefined` without the plugin, and then there is nothing to clean up.
  const chapters = player
    .findPlugin(isVelmoraVodAnnotationsPlugin)
    ?.on(VodAnnotationsEvents.LOADED, (_, { annotations }) =>
      merge({ vodAnnotations: annotations }),
    );
  if (chapters) cleanups.push(chapters.unsubscribe);

  const airPlay = player.findPlugin(isAirPlayPlugin);
  if (airPlay) {
    const { NOT_SUPPORTED, DISABLED, CONNECTED } = AirPlayStates;
    // Derives two flags from one state. When connected, both are true; when unsupported or
    // disabled, both are false; in other states, AirPlay is shown but not playing.
    const update = () => {
      const airPlayState = airPlay.getAirPlayState();
      merge({
        airPlayState,
        showAirPlay: airPlayState !== NOT_SUPPORTED && airPlayState !== DISABLED,
        isAirPlaying: airPlayState === CONNECTED,
      });
    };
    airPlay.on(AirPlayEvents.AIR_PLAY_STATE_CHANGED, update);
    cleanups.push(() => void airPlay.off(AirPlayEvents.AIR_PLAY_STATE_CHANGED, update));
  }

  return () => {
    for (const cleanup of cleanups) cleanup();
  };
}
