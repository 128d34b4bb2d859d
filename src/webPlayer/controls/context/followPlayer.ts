/*
 * Translates the player into the state of the controls in two ways: `readPlayer` takes a full
 * snapshot, and `followPlayer` merges small changes as events arrive. The table `changes` maps an
 * event to the fields it affects, so supporting another event means adding an entry there. Breaks
 * are left alone or skipped while a receiver is connected, because they then come from the
 * receiver.
 */
import { CastStates, ErrorTypes, ReadyStates } from '../../engine/core/constants';
import type { PlayerEvents } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import { isGoogleImaClientSidePlugin } from '../../engine/core/plugins/advertising/GoogleImaClientSidePlugin';
import { isGoogleImaDaiPlugin } from '../../engine/core/plugins/advertising/GoogleImaDaiPlugin';
import { isVelmoraVodAnnotationsPlugin } from '../../engine/core/plugins/VelmoraVodAnnotationsPlugin';
import { TextTrackSettings } from '../captions/TextTrackSettings';
import {
  getCastContainerState,
  getMediaInfoMetadataState,
  NO_BREAK,
  type PlayerUiState,
  type UiState,
} from './state';

type Part = Partial<PlayerUiState>;

/**
 * Reads the break that is playing now, asking the plugins in a fixed order: server-side
 * advertisements first, then client-side ones. A plugin counts only once it has its manager;
 * without either manager, the result says that no break is playing.
 */
function readBreak(player: Player): Part {
  const serverSideAds = player.findPlugin(isGoogleImaDaiPlugin);
  if (serverSideAds?.getStreamManager()) {
    return {
      isPlayingBreak: serverSideAds.getIsPlayingBreak(),
      isPlayingClickableBreak: serverSideAds.getIsPlayingClickableBreak(),
    };
  }
  const clientSideAds = player.findPlugin(isGoogleImaClientSidePlugin);
  const manager = clientSideAds?.getAdsManager();
  // Also resets `isBreakSkippable`, so a value from an earlier break can't remain in the state.
  if (!clientSideAds || !manager) return { ...NO_BREAK, isBreakSkippable: false };
  const isPlayingBreak = clientSideAds.getIsPlayingBreak();
  // A client-side break is clickable for as long as it plays, so both fields take the same value.
  return {
    isPlayingBreak,
    isPlayingClickableBreak: isPlayingBreak,
    isBreakSkippable: manager.getAdSkippableState() ?? false,
  };
}

/**
 * Reads the current state of a player, because controls may be rendered long after the video was
 * loaded.
 */
export function readPlayer(player: Player): Part {
  // Read before the rest, because `isCasting` decides below whether the plugins are asked for a
  // break.
  const cast = getCastContainerState(player);
  const clientSideAds = player.findPlugin(isGoogleImaClientSidePlugin);
  const { HAVE_CURRENT_DATA, HAVE_METADATA } = ReadyStates;
  // During a seek, metadata is enough for `hasLoaded`; otherwise data for the current position is
  // required. This way, a seek in a loaded video doesn't make it look unloaded. Where a condition
  // before a spread fails, the keys are left out instead of being set to false: `isPipAllowed` is
  // missing unless client-side advertisements are active. `breaks` starts empty, since this
  // function reads only whether a break is playing, not the list of breaks.
  return {
    audioTrack: player.getCurrentAudioTrack(),
    audioTracks: player.getAudioTracks(),
    currentTextTrack: player.getCurrentTextTrack(),
    textTracks: player.getTextTracks(),
    level: player.getCurrentLevel(),
    levels: player.getLevels(),
    levelVariant: player.getCurrentLevelVariant(),
    levelVariants: player.getLevelVariants(),
    playbackRate: player.getPlaybackRate(),

    hasLoaded:
      player.getReadyState() >= (player.getIsSeeking() ? HAVE_METADATA : HAVE_CURRENT_DATA),
    hasPlayed: player.getHasPlayed(),
    hasEnded: player.getHasEnded(),
    isPlaying: player.getIsPlaying(),
    isPaused: player.getIsPaused(),
    isRebuffering: player.getIsRebuffering(),

    volume: player.getVolume(),
    isMuted: player.getIsMuted(),
    isReadonlyVolume: !player.getCanControlVolume(),
    isFullscreenActive: player.getIsFullscreenActive(),
    isPipActive: player.getIsPictureInPictureActive(),
    isPipSupported: player.getIsPictureInPictureSupported(),
    ...(clientSideAds?.getIsActive() && {
      isPipAllowed: clientSideAds.getIsPictureInPictureAllowed(),
    }),

    ...cast,
    ...getMediaInfoMetadataState(player),
    breaks: [],
    ...(!cast.isCasting && readBreak(player)),
    vodAnnotations: player.findPlugin(isVelmoraVodAnnotationsPlugin)?.getAnnotations() ?? [],
    useHtmlTextTracks: player.getConfig().useHtmlTextTracks,
    htmlTextTrackDisplaySettings: TextTrackSettings.setInitialDisplaySettings(),
  };
}

/** For each event of the player, the changes to the state of the controls. */
const changes: {
  /**
   * Ties each function to the payload of its own event. A function returns only the fields that
   * change, and an empty object changes nothing.
   */
  [Type in keyof PlayerEvents]?: (payload: PlayerEvents[Type], player: Player) => Part;
} = {
  LOAD_START: () => ({ hasAutoplayFailed: false }),
  LOADED_DATA: () => ({ hasLoaded: true }),
  READY: (_, player) => ({
    isReady: true,
    isReadonlyVolume: !player.getCanControlVolume(),
    isPipSupported: player.getIsPictureInPictureSupported(),
  }),
  // Playback has been requested but may not have begun, so `isPlaying` waits for `PLAYING`.
  PLAY: () => ({ isPaused: false }),
  PLAYING: () => ({
    hasAutoplayFailed: false,
    hasPlayed: true,
    hasEnded: false,
    isPlaying: true,
    waiting: false,
    isRebuffering: false,
  }),
  // Also ends a stall: after `WAITING` and then `PAUSE`, the state is paused and no longer
  // waiting.
  PAUSE: () => ({ isPlaying: false, isPaused: true, waiting: false, isRebuffering: false }),
  // Leaves `isPaused` as it is, since a stalled video isn't paused. The player is asked about
  // rebuffering because not every wait is one.
  WAITING: (_, player) => ({
    isPlaying: false,
    waiting: true,
    isRebuffering: player.getIsRebuffering(),
  }),
  // Reset `hasEnded` when a seek begins: the viewer is leaving the end of the video.
  SEEKING: ({ seekingTo }) => ({ seekingTo, hasEnded: false }),
  SEEKED: () => ({ seekingTo: undefined }),
  ENDED: () => ({ hasEnded: true, hasAutoplayFailed: false }),
  // Other errors return no change, so they neither set nor reset the flag. After `PLAYING` and
  // then a source error, it stays false.
  ERROR: ({ type }) => (type === ErrorTypes.AUTO_PLAY_FAILURE ? { hasAutoplayFailed: true } : {}),

  LEVEL_CHANGE: ({ currentLevel, levels, currentLevelVariant, levelVariants }) => ({
    level: currentLevel,
    levels,
    levelVariant: currentLevelVariant,
    levelVariants,
  }),
  AUDIO_TRACK_CHANGE: ({ audioTracks, currentAudioTrack }) => ({
    audioTracks,
    audioTrack: currentAudioTrack,
  }),
  TEXT_TRACK_CHANGE: ({ textTracks, currentTextTrack }) => ({ textTracks, currentTextTrack }),
  BANDWIDTH_USAGE_CHANGE: ({ currentBandwidthUsage }) => ({
    bandwidthUsage: currentBandwidthUsage,
  }),
  VOLUME_CHANGE: ({ isMuted, volume }) => ({ isMuted, volume }),
  RATE_CHANGE: ({ playbackRate }) => ({ playbackRate }),
  FULLSCREEN_CHANGE: ({ isFullscreenActive }) => ({ isFullscreenActive }),
  // Besides returning a change, this entry switches a class on the player's root element, so that
  // styles can follow the picture-in-picture mode.
  PICTURE_IN_PICTURE_CHANGE({ isPictureInPictureActive }, player) {
    player.getRootElement().classList.toggle('tk-pip-active', isPictureInPictureActive);
    return { isPipActive: isPictureInPictureActive };
  },
  // Passes on the values of the event instead of letting the helper work from the player alone.
  CAST_STATE_CHANGE: ({ castState, deviceName }, player) =>
    getCastContainerState(player, castState, deviceName),

  HANDLER_ELEMENT_DESTROYING: (_, player) => ({ hasPlayed: player.getHasPlayed() }),
  // While a receiver is connected, the breaks, logo and poster stay, because the video goes on
  // there although the handler in the page is destroyed. Otherwise they are cleared, so they don't
  // show up with the next video.
  HANDLER_DESTROYING: (_, player) => ({
    hasEnded: false,
    ...(player.getCastState() !== CastStates.CONNECTED && {
      breaks: [],
      ...NO_BREAK,
      logo: undefined,
      posterUrl: undefined,
    }),
  }),
};

/**
 * Events after which the title and the logo of the video are read again. `LOAD_START` isn't enough,
 * because another event of a new video may come first.
 */
const firstEvents = [
  'PLAY',
  'HANDLER_CREATED',
  'LOAD_START',
  'ERROR',
] satisfies (keyof PlayerEvents)[];

/**
 * Updates the state of the controls when the player sends an event. Returns a function that
 * unsubscribes.
 */
export function followPlayer(player: Player, state: UiState) {
  const listeners = player.createSubscriptionContext();
  const types = Object.keys(changes) as (keyof PlayerEvents)[];
  listeners.on(types, (type, payload) => {
    // TypeScript can't link `type` to the matching payload here. The cast relies on the emitter
    // sending each event with its own payload.
    const change = changes[type] as (payload: unknown, player: Player) => Part;
    state.merge(change(payload, player));
  });
  // `PLAY`, `LOAD_START` and `ERROR` are also keys of `changes`, so these events cause two merges.
  // `HANDLER_CREATED` is handled only here.
  listeners.on(firstEvents, () => state.merge(getMediaInfoMetadataState(player)));
  // Handed out without its object, so it must work without `this`.
  return listeners.unsubscribe;
}
