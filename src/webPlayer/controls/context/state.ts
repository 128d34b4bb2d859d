import type { ValueOf } from '../../../foundation/sameNames';
import { BandwidthUsage, type CastState, CastStates } from '../../engine/core/constants';
import type { Player } from '../../engine/core/Player';
import { AirPlayStates } from '../../engine/core/plugins/AirPlayPlugin';
import type { AdBreak } from '../../engine/core/plugins/advertising/breaks';
import { ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import type { VodAnnotation } from '../../engine/core/plugins/VelmoraVodAnnotationsPlugin';
import type {
  MediaMetadata,
  PlayerAudioTrack,
  PlayerTextTrack,
  VideoLevel,
} from '../../engine/core/types';
import type { HtmlTextTrackDisplaySettings } from '../captions/displaySettings';

/** What the controls know of a player. */
export interface PlayerUiState extends MediaMetadata {
  audioTrack?: PlayerAudioTrack;
  audioTracks: PlayerAudioTrack[];
  /** Nothing while no captions are shown. */
  currentTextTrack?: PlayerTextTrack;
  textTracks: PlayerTextTrack[];
  level?: VideoLevel;
  levels: VideoLevel[];
  levelVariant: number;
  levelVariants: number;
  bandwidthUsage: BandwidthUsage;
  playbackRate: number;

  isReady: boolean;
  /** There is a picture. */
  hasLoaded: boolean;
  hasPlayed: boolean;
  hasEnded: boolean;
  /** The browser let no video begin by itself. */
  hasAutoplayFailed: boolean;
  isPlaying: boolean;
  isPaused: boolean;
  waiting: boolean;
  isRebuffering: boolean;
  /** In seconds of the stream. */
  seekingTo?: number;

  volume: number;
  isMuted: boolean;
  isReadonlyVolume: boolean;
  isFullscreenActive: boolean;
  isFullscreenAllowed: boolean;
  isPipActive: boolean;
  isPipSupported: boolean;
  isPipAllowed: boolean;

  castState: CastState;
  isCasting: boolean;
  castDeviceName?: string;
  showCast: boolean;
  airPlayState: ValueOf<typeof AirPlayStates>;
  isAirPlaying: boolean;
  showAirPlay: boolean;

  breaks: AdBreak[];
  isPlayingBreak: boolean;
  isPlayingClickableBreak: boolean;
  /** The page of the advertiser. */
  clickThroughUrl?: string;
  isBreakSkippable: boolean;
  replayState: ReplayState;
  vodAnnotations: VodAnnotation[];

  /** The page draws the captions, and the viewer can choose their look. */
  useHtmlTextTracks: boolean;
  htmlTextTrackDisplaySettings: HtmlTextTrackDisplaySettings;

  isOverlayActive: boolean;
  /** Somebody still needs the controls. */
  keepOverlayActivated: boolean;
}

export const INITIAL_STATE: PlayerUiState = {
  audioTracks: [],
  textTracks: [],
  levels: [],
  levelVariant: 0,
  levelVariants: 0,
  bandwidthUsage: BandwidthUsage.AUTO,
  playbackRate: 1,

  isReady: false,
  hasLoaded: false,
  hasPlayed: false,
  hasEnded: false,
  hasAutoplayFailed: false,
  isPlaying: false,
  isPaused: false,
  waiting: false,
  isRebuffering: false,

  volume: 1,
  isMuted: false,
  isReadonlyVolume: false,
  isFullscreenActive: false,
  isFullscreenAllowed: true,
  isPipActive: false,
  isPipSupported: false,
  isPipAllowed: true,

  castState: CastStates.NO_DEVICES_AVAILABLE,
  isCasting: false,
  showCast: false,
  airPlayState: AirPlayStates.NOT_SUPPORTED,
  isAirPlaying: false,
  showAirPlay: false,

  breaks: [],
  isPlayingBreak: false,
  isPlayingClickableBreak: false,
  isBreakSkippable: false,
  replayState: ReplayState.IDLE,
  vodAnnotations: [],

  useHtmlTextTracks: false,
  htmlTextTrackDisplaySettings: {},

  isOverlayActive: false,
  keepOverlayActivated: false,
};

/** No break plays, or none that is known of. */
export const NO_BREAK = { isPlayingBreak: false, isPlayingClickableBreak: false } as const;

export const getCastContainerState = (
  player: Player,
  castState = player.getCastState(),
  castDeviceName = player.getCastDeviceName(),
) => ({
  castState,
  castDeviceName,
  isCasting: castState === CastStates.CONNECTED,
  showCast: castState !== CastStates.NO_DEVICES_AVAILABLE,
});

export function getMediaInfoMetadataState(player: Player): MediaMetadata {
  const { title, logo, posterUrl } = player.getMediaInfo()?.metadata ?? {};
  return { title, logo, posterUrl };
}

/** Keeps what the controls know, for those who change it and those who draw it. */
export function createUiState() {
  let state = INITIAL_STATE;
  const listeners = new Set<() => void>();
  return {
    get: () => state,
    merge(part: Partial<PlayerUiState>) {
      const isNew = Object.entries(part).some(
        ([name, value]) => !Object.is(state[name as keyof PlayerUiState], value),
      );
      if (!isNew) return;
      state = { ...state, ...part };
      for (const listener of [...listeners]) listener();
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
export type UiState = ReturnType<typeof createUiState>;
