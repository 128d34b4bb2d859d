/*
 * Declares what a player can emit: the payload shapes, a map from event name to payload type, and
 * the same names as values for use at run time. Handlers supply the data through observables such
 * as `onLevelChange`, whose payloads use these types. The map and the list of names are written
 * separately, so a new event has to be added to both.
 */
import { stringEnum } from '../../../foundation/stringEnum';
import type { BandwidthUsage, CastState } from './constants';
import type { HandlerBase } from './handlers/HandlerBase';
import type {
  PlayerAudioTrack,
  PlayerError,
  PlayerTextTrack,
  TimeRange,
  VideoLevel,
} from './types';

export interface DurationChange {
  /**
   * True only for a live stream whose `seekableDuration` reaches `dvrMinDuration` from the config:
   * with a minimum of 120, a window of 90 seconds gives false.
   */
  canDvr: boolean;
  /**
   * In a video element handler, `Infinity` marks a live stream, and 0 stands for a duration that
   * isn't known yet.
   */
  duration: number;
  isLive: boolean;
  seekableDuration: number;
  seekableRange: TimeRange;
  /** Time at which second 0 of a live stream was broadcast. */
  startDate?: Date;
}

export interface LevelChange {
  currentLevel: VideoLevel;
  currentLevelVariant: number;
  frameRate?: number;
  levels: VideoLevel[];
  levelVariants: number;
}

export interface AudioTrackChange {
  audioTracks: PlayerAudioTrack[];
  currentAudioTrack?: PlayerAudioTrack;
}

export interface TextTrackChange {
  textTracks: PlayerTextTrack[];
  /** Undefined while captions are off. */
  currentTextTrack?: PlayerTextTrack;
}

/** The events of a player, with the type of their payload. */
export interface PlayerEvents {
  LOAD_START: undefined;
  LOADED_DATA: undefined;
  READY: undefined;
  PLAY: undefined;
  PLAYING: undefined;
  PAUSE: undefined;
  WAITING: undefined;
  /**
   * Handlers read this from the current time when the element fires `seeking`, because the element
   * already reports the target by then.
   */
  SEEKING: { seekingTo: number };
  SEEKED: undefined;
  ENDED: undefined;
  TIME_UPDATE: undefined;
  ERROR: PlayerError;

  DURATION_CHANGE: DurationChange;
  LEVEL_CHANGE: LevelChange;
  AUDIO_TRACK_CHANGE: AudioTrackChange;
  TEXT_TRACK_CHANGE: TextTrackChange;
  BANDWIDTH_USAGE_CHANGE: { currentBandwidthUsage: BandwidthUsage };
  VOLUME_CHANGE: { isMuted: boolean; volume: number };
  RATE_CHANGE: { playbackRate: number };
  FULLSCREEN_CHANGE: { isFullscreenActive: boolean };
  PICTURE_IN_PICTURE_CHANGE: { isPictureInPictureActive: boolean };
  CAST_STATE_CHANGE: { castState: CastState; deviceName?: string };
  /** Emitted when the size of the player's root element has changed. */
  RESIZE: { width: number; height: number };

  HANDLER_CREATED: { handler: HandlerBase };
  HANDLER_ELEMENT_CREATED: { handler: HandlerBase };
  HANDLER_DESTROYING: undefined;
  HANDLER_ELEMENT_DESTROYING: undefined;
  /** The last event of a player. Emitted by `destroy` before all listeners are removed. */
  DESTROYING: undefined;
}

/**
 * `satisfies` makes type checking fail if a key of `PlayerEvents` is missing here, yet keeps the
 * narrower type that `stringEnum` returns.
 */
export const EventTypes = stringEnum(
  'LOAD_START',
  'LOADED_DATA',
  'READY',
  'PLAY',
  'PLAYING',
  'PAUSE',
  'WAITING',
  'SEEKING',
  'SEEKED',
  'ENDED',
  'TIME_UPDATE',
  'ERROR',
  'DURATION_CHANGE',
  'LEVEL_CHANGE',
  'AUDIO_TRACK_CHANGE',
  'TEXT_TRACK_CHANGE',
  'BANDWIDTH_USAGE_CHANGE',
  'VOLUME_CHANGE',
  'RATE_CHANGE',
  'FULLSCREEN_CHANGE',
  'PICTURE_IN_PICTURE_CHANGE',
  'CAST_STATE_CHANGE',
  'RESIZE',
  'HANDLER_CREATED',
  'HANDLER_ELEMENT_CREATED',
  'HANDLER_DESTROYING',
  'HANDLER_ELEMENT_DESTROYING',
  'DESTROYING',
) satisfies Record<keyof PlayerEvents, keyof PlayerEvents>;
