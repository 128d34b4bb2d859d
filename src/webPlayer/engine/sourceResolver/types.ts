import type { EncryptionModes, KeySystems } from '../core/constants';
import type { DrmOptions } from '../core/types';

export interface StreamDrm {
  /** The licence server. */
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
  /** Clear streams have none. */
  drm?: StreamDrm;
  subtitles?: StreamSubtitle[];
  ads?: Ads;
}

/** Of several streams of a kind, the first one counts. */
export type StreamSources = StreamSource | StreamSource[];

/** What the service says about playing a video. */
export interface StreamInfo {
  dash?: StreamSources;
  hls?: StreamSources;
  hlsWidevine?: StreamSources;
  /** Of all streams that say nothing of their own. */
  ads?: unknown;
  metadata?: { adsConfiguration?: unknown };
}

/** What somebody has asked the service already. */
interface ResolvedStreamInfo {
  value: StreamInfo;
  /** Any number unless given. */
  allowedUses?: number;
  expiry?: Date;
}

/** Which kinds of streams may be chosen. */
export interface SelectionOptions {
  enableDash?: boolean;
  enableHls?: boolean;
  enableWidevineInHls?: boolean;
}

export interface ImaOptions {
  adTagParameters?: Record<string, string>;
  adTagParametersValidFrom?: Date;
  adTagParametersValidUntil?: Date;
  delaySnapbackUntilFirstPlay?: boolean;
  /** Whether a break that was skipped is played first. */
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
