import type { ContentItem, Id } from '../content/model';
import type { WithCallback } from '../core/actions';

/** What fails a session; the first one is 0, so test whether there is an error and not its value. */
export const VideoError = { NO_ACCESS: 0, NO_HLS_URL: 1 } as const;
export type VideoError = (typeof VideoError)[keyof typeof VideoError];

/** How much of the playback details comes with an item. */
export const IncludePlaybackDetailsType = { NONE: 'NONE', URL: 'URL', ALL: 'ALL' } as const;

export interface StreamDrm {
  /** The licence server. */
  url: string;
  jwtToken: string;
  keySystems: string[];
  encryptionMode?: 'CBC' | 'CTR';
}

export interface StreamSource {
  url: string;
  drm?: StreamDrm;
  subtitles?: { format: string; lang?: string; language?: string; url: string }[];
  ads?: StreamAds;
}

/** Who puts advertisements into a stream before it is sent. */
export interface StreamAds {
  provider?: string;
  vmapUrl?: string;
}

export interface AdUnit {
  adProvider?: string;
  insertionType?: string;
  adManifestParams?: { key: string; value: string }[];
}

/** The logo over a video on demand. */
export interface Watermark {
  imageUrl?: string;
  position?: string;
  display?: { dimension?: string; percentage?: number };
}

/** How an item can be played. */
export interface StreamInfo {
  dash?: StreamSource[];
  hls?: StreamSource[];
  hlsWidevine?: StreamSource[];
  smoothStreaming?: StreamSource[];
  ads?: StreamAds;
  adsConfiguration?: { adUnits?: AdUnit[] };
  /** What a stream that carries advertisements was sorted under. */
  ssai?: { neighbourhood?: string; daiKeyValues?: Record<string, string[]> };
  watermark?: Watermark;
  annotations?: { titles?: string; thumbnails?: string; json?: string };
  /** An index of small pictures, one every few seconds. */
  thumbnailsPreview?: string;
  legacy?: { description?: string; duration?: number; eventId?: Id; statusCode?: number };
}

/** A chapter. */
export interface SessionAnnotation {
  /** In seconds. */
  position: number;
  name: string;
  thumbnail?: string;
}

/** A newer request for a session silences the one before it. */
export interface VideoSessionRequest extends WithCallback {
  sessionId: Id;
  videoId: Id;
  videoType: string;
  playlistId?: Id;
  seasonId?: Id;
  watchlistId?: Id;
  watchlistOwnerId?: Id;
  adConfig?: object;
  resumePosition?: number;
  requestSourceEventType?: unknown;
  shouldFetchUpNext?: boolean;
  size?: number;
  includePlaybackDetails?: string;
}

export type SessionVideo = Partial<Omit<ContentItem, keyof StreamInfo>> & StreamInfo;

/** What a session is filled with. */
export interface VideoSessionContent
  extends Pick<
    VideoSessionRequest,
    | 'sessionId'
    | 'playlistId'
    | 'seasonId'
    | 'adConfig'
    | 'resumePosition'
    | 'requestSourceEventType'
  > {
  video: SessionVideo;
  streamInfo?: StreamInfo;
  annotations?: SessionAnnotation[];
}

/** What the store knows of one visit of the player. */
export interface VideoSession extends Partial<Omit<VideoSessionContent, 'sessionId'>> {
  identifier?: Pick<VideoSessionRequest, 'sessionId' | 'playlistId' | 'seasonId'> & {
    videoId?: Id;
    videoType?: string;
  };
  isFetching: boolean;
  /** Any value is an error, also 0. */
  error?: unknown;
}
