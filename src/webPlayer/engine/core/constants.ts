import { stringEnum, type ValueOf } from '../../../foundation/stringEnum';

export const KeySystems = {
  FAIRPLAY: 'com.apple.fps',
  PLAYREADY: 'com.microsoft.playready',
  WIDEVINE: 'com.widevine.alpha',
} as const;
export type KeySystem = ValueOf<typeof KeySystems>;

/** Name under which browsers offer PlayReady with hardware decryption. */
export const KEY_SYSTEM_PLAYREADY_RECOMMENDATION = 'com.microsoft.playready.recommendation';

/** Robustness levels of Widevine, from the weakest to the strongest. */
export const WidevineRobustnessLevels = stringEnum(
  'SW_SECURE_CRYPTO',
  'SW_SECURE_DECODE',
  'HW_SECURE_CRYPTO',
  'HW_SECURE_DECODE',
  'HW_SECURE_ALL',
);

export const EncryptionModes = stringEnum('CBC', 'CTR');

export const SourceTypes = stringEnum('URL', 'RESOLVABLE');
/**
 * Value of `resolutionType` for sources that are identified by an id of the service. The player finds
 * their URLs with the source resolver that has the same value.
 */
export const VELMORA_RESOLVABLE_SOURCE = 'VELMORA_RESOLVABLE_SOURCE';

export const CanPlaySource = stringEnum('PROBABLY', 'NO');
export type CanPlaySource = ValueOf<typeof CanPlaySource>;

export const AutoplayOptions = stringEnum('YES', 'NO');
export type AutoplayOptions = ValueOf<typeof AutoplayOptions>;

export const BandwidthUsage = stringEnum('AUTO', 'DATA_SAVER', 'HIGHER_PICTURE_QUALITY');
export type BandwidthUsage = ValueOf<typeof BandwidthUsage>;

export const CastStates = stringEnum(
  'NO_DEVICES_AVAILABLE',
  'NOT_CONNECTED',
  'CONNECTING',
  'CONNECTED',
);
export type CastState = ValueOf<typeof CastStates>;

/**
 * Whether a cast receiver that is already connected takes over playback by itself. `WHEN_IDLE` allows
 * this only while no video is playing.
 */
export const AutoCastPolicy = stringEnum('NEVER', 'WHEN_IDLE');
export type AutoCastPolicy = ValueOf<typeof AutoCastPolicy>;

export const ReadyStates = {
  HAVE_NOTHING: 0,
  HAVE_METADATA: 1,
  HAVE_CURRENT_DATA: 2,
  HAVE_FUTURE_DATA: 3,
  HAVE_ENOUGH_DATA: 4,
} as const;

/**
 * Position that stands for the beginning of a video. 0 can't be used: for live streams, it means the
 * live edge.
 */
export const BEGINNING = Number.MIN_VALUE;

export const LogLevels = { DEBUG: 0, INFO: 1, WARN: 2, ERROR: 3, NONE: 4 } as const;
export type LogLevel = ValueOf<typeof LogLevels>;

export const TextTrackKinds = {
  SUBTITLES: 'subtitles',
  CAPTIONS: 'captions',
  METADATA: 'metadata',
} as const;

export const TextTrackModes = {
  SHOWING: 'showing',
  HIDDEN: 'hidden',
  DISABLED: 'disabled',
} as const;

/** Values that plugins can change before the player uses them. See `Interceptors`. */
export const InterceptorTypes = stringEnum(
  'CONTENT_TIME_TO_STREAM_TIME',
  'STREAM_TIME_TO_CONTENT_TIME',
  'SEEKABLE_RANGE',
);

export const ErrorTypes = stringEnum(
  'UNKNOWN',
  /** The source can't be played, for example because its manifest is missing. */
  'TOTAL_FAILURE',
  /** A part of the source, such as a segment, can't be loaded. */
  'SOURCE_ERROR',
  'AUTO_PLAY_FAILURE',
);
export type ErrorType = ValueOf<typeof ErrorTypes>;
