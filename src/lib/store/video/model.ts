import type { ContentItem, Id } from '../content/model';
import type { WithCallback } from '../core/actions';

/**
 * Reasons why a playback session can fail. `NO_ACCESS` is 0, so compare errors with undefined instead
 * of testing whether they are truthy.
 */
export const VideoError = { NO_ACCESS: 0, NO_HLS_URL: 1 } as const;
export type VideoError = (typeof VideoError)[keyof typeof VideoError];

/** How many playback details the service includes in the response for an item. */
export const IncludePlaybackDetailsType = { NONE: 'NONE', URL: 'URL', ALL: 'ALL' } as const;

export interface StreamDrm {
  /** URL of the licence server. */
  url: string;
  jwtToken: string;
  keySystems?: string[];
  encryptionMode?: 'CBC' | 'CTR';
}

export interface StreamSource {
  url: string;
  drm?: StreamDrm;
  subtitles?: { format: string; lang?: string; language?: string; url: string }[];
  ads?: StreamAds;
}

/** The provider that inserts advertisements into a stream on the server. */
export interface StreamAds {
  provider?: string;
  vmapUrl?: string;
}

export interface AdUnit {
  adProvider?: string;
  insertionType?: string;
  adManifestParams?: { key: string; value: string }[];
}

/** The logo that is displayed over a video on demand. */
export interface Watermark {
  imageUrl?: string;
  position?: string;
  display?: { dimension?: string; percentage?: number };
}

/** The streams of an item, with their advertisements, logo, chapters and thumbnails. */
export interface StreamInfo {
  dash?: StreamSource[];
  hls?: StreamSource[];
  hlsWidevine?: StreamSource[];
  smoothStreaming?: StreamSource[];
  ads?: StreamAds;
  adsConfiguration?: { adUnits?: AdUnit[] };
  /**
   * Parameters for ad requests. During live events, the `daiKeyValues` of the current programme are
   * used instead of those here.
   */
  ssai?: { neighbourhood?: string; daiKeyValues?: Record<string, string[]> };
  watermark?: Watermark;
  annotations?: { titles?: string; thumbnails?: string; json?: string };
  /** URL of the BIF file with the thumbnails of the video. */
  thumbnailsPreview?: string;
  legacy?: { description?: string; duration?: number; eventId?: Id; statusCode?: number };
}

/** A chapter of a video. */
export interface SessionAnnotation {
  /** The start of the chapter, in seconds. */
  position: number;
  name: string;
  thumbnail?: string;
}

/**
 * A request to load a video for a playback session. The callback isn't called if the request is
 * cancelled, for example by a newer one or by the end of the session.
 */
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

/** The data that a playback session receives when its video has been loaded. */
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

/** The data of one playback session, from opening the player until leaving it. */
export interface VideoSession extends Partial<Omit<VideoSessionContent, 'sessionId'>> {
  identifier?: Pick<VideoSessionRequest, 'sessionId' | 'playlistId' | 'seasonId'> & {
    videoId?: Id;
    videoType?: string;
  };
  isFetching: boolean;
  /**
   * A value of `VideoError` or another error, if the session failed. `VideoError.NO_ACCESS` is 0, so
   * compare this field with undefined.
   */
  error?: unknown;
}
