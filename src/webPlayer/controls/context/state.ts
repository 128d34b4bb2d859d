import type { ValueOf } from '../../../foundation/stringEnum';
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

/** The state of a player and its video, as far as the controls display it. */
export interface PlayerUiState extends MediaMetadata {
  audioTrack?: PlayerAudioTrack;
  audioTracks: PlayerAudioTrack[];
  /** Undefined while captions are off. */
  currentTextTrack?: PlayerTextTrack;
  textTracks: PlayerTextTrack[];
  level?: VideoLevel;
  levels: VideoLevel[];
  levelVariant: number;
  levelVariants: number;
  bandwidthUsage: BandwidthUsage;
  playbackRate: number;

  isReady: boolean;
  /**
   * Whether the first frame of a video has been loaded. Stays true while the next video is being
   * loaded.
   */
  hasLoaded: boolean;
  hasPlayed: boolean;
  hasEnded: boolean;
  /** Whether the browser has blocked the video from starting automatically. */
  hasAutoplayFailed: boolean;
  isPlaying: boolean;
  isPaused: boolean;
  waiting: boolean;
  isRebuffering: boolean;
  /** Target of the pending seek, in seconds of the stream. */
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
  /** URL of the advertiser's page. */
  clickThroughUrl?: string;
  isBreakSkippable: boolean;
  replayState: ReplayState;
  vodAnnotations: VodAnnotation[];

  /** Whether captions are rendered as HTML elements, so that the viewer can choose their style. */
  useHtmlTextTracks: boolean;
  htmlTextTrackDisplaySettings: HtmlTextTrackDisplaySettings;

  isOverlayActive: boolean;
  /** Whether a component needs the controls to stay visible. */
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

/** Values of the state while no advertisement break is playing. */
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

/** Stores the state of the controls and notifies subscribers when it changes. */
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
