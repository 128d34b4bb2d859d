import type { EncryptionModes, KeySystems } from '../core/constants';
import type { DrmOptions } from '../core/types';

export interface StreamDrm {
  /** URL of the licence server. */
  url: string;
  jwtToken: string;
  keySystems?: (keyof typeof KeySystems)[];
  encryptionMode?: keyof typeof EncryptionModes;
}

export interface StreamSubtitle {
  format: string;
  url: string;
  language?: string;
  lang?: string;
}

export interface StreamSource<Ads = unknown> {
  url: string;
  /** Undefined if the stream isn't encrypted. */
  drm?: StreamDrm;
  subtitles?: StreamSubtitle[];
  ads?: Ads;
}

/** One stream, or several in the same format. Usually the first one is played. */
export type StreamSources = StreamSource | StreamSource[];

/** The service's description of the streams of a video. */
export interface StreamInfo {
  dash?: StreamSources;
  hls?: StreamSources;
  hlsWidevine?: StreamSources;
  /**
   * Data with which advertisements are inserted into the streams. The `ads` of a single stream take
   * precedence.
   */
  ads?: unknown;
  metadata?: { adsConfiguration?: unknown };
}

/** Streams that the client has already loaded from the service. */
interface ResolvedStreamInfo {
  value: StreamInfo;
  /**
   * How often the player may use these streams before it has to request them again. Unlimited if
   * undefined.
   */
  allowedUses?: number;
  expiry?: Date;
}

/** Formats from which a stream may be selected. DASH and HLS are enabled by default. */
export interface SelectionOptions {
  enableDash?: boolean;
  enableHls?: boolean;
  enableWidevineInHls?: boolean;
  /** Position of the stream to select if there are several in the same format. 0 by default. */
  streamIndex?: number;
}

export interface ImaOptions {
  adTagParameters?: Record<string, string>;
  adTagParametersValidFrom?: Date;
  adTagParametersValidUntil?: Date;
  delaySnapbackUntilFirstPlay?: boolean;
  /** Whether a seek beyond an advertisement break plays the break first. */
  withSnapback?: boolean;
}

export interface VelmoraCustomData extends SelectionOptions {
  isLive?: boolean;
  resolvedData?: { streamInfo?: ResolvedStreamInfo };
  enableTextTracks?: boolean;
  ima?: ImaOptions;
}

export interface SelectedStream extends Pick<StreamSource, 'url' | 'subtitles' | 'ads'> {
  drm?: DrmOptions;
}
