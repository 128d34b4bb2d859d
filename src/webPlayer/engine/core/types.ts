import type { AutoplayOptions, ErrorType, SourceTypes } from './constants';

/** A part of a stream. Both times are in seconds since the beginning of the stream. */
export interface TimeRange {
  start: number;
  end: number;
}

export interface Dimensions {
  videoWidth: number;
  videoHeight: number;
}

/** A quality of the video. The id -1 stands for automatic quality. */
export interface VideoLevel {
  /** In bit/s. */
  bitrate: number;
  height: number;
  id: number;
  /** The name that the viewer sees, such as "720p". */
  label: string;
  width: number;
}

export interface PlayerAudioTrack {
  id: number | string;
  label: string;
  lang: string;
}

export interface PlayerTextTrack {
  kind: string;
  label: string;
  lang: string;
  /** URL of the track's file. Undefined for tracks that are part of the stream. */
  src?: string;
}

/** How to request DRM licences for one key system. */
export interface KeySystemOptions {
  licenseServerUrl: string;
  /**
   * Headers of the licence requests. Use a function for values that change, such as tokens. It is
   * called for each request, but only once per video for cast receivers and for PlayReady on Tizen.
   */
  headers: Record<string, string> | (() => Record<string, string>);
  customData?: string;
}

/** Functions that fetch the certificate and the licences for FairPlay. */
export interface FairPlayOptions {
  getCertificate: () => Promise<Uint8Array<ArrayBuffer>>;
  getLicense: (event: FairPlayKeyMessage) => Promise<Uint8Array<ArrayBuffer>>;
}

export interface FairPlayKeyMessage {
  target: { contentId: string };
  message: BufferSource;
}

export interface DrmOptions {
  fairPlay?: FairPlayOptions;
  playReady?: KeySystemOptions;
  widevine?: KeySystemOptions;
}

/** A source whose URL is already known. */
interface UrlSource {
  sourceType?: typeof SourceTypes.URL;
  url: string;
  contentType?: string;
  drm?: DrmOptions;
  textTracks?: PlayerTextTrack[];
}

/** A source that is identified by an id. A source resolver requests its URL from the service. */
export interface ResolvableSource<CustomData = unknown> {
  sourceType: typeof SourceTypes.RESOLVABLE;
  resolutionType: string;
  id: string;
  customData: CustomData;
}

export type Source = UrlSource | ResolvableSource;

export interface ResolvedSource {
  url: string;
  contentType?: string;
  drm?: DrmOptions;
  textTracks?: PlayerTextTrack[];
  /** Time at which the URL expires, in milliseconds since 1970. Undefined if it never expires. */
  expiry?: number;
}

/** Details of a video that are displayed to the viewer. */
export interface MediaMetadata {
  title?: string;
  posterUrl?: string;
  logo?: Record<string, unknown>;
}

/** Additional data of a video, for plugins. */
export interface CustomData extends Record<string, unknown> {
  /**
   * Limits between which the viewer can seek in a live stream, such as the start and end of a
   * programme.
   */
  seekableRangeLimits?: { start?: number | Date; end?: number | Date; stopAtEnd?: boolean };
  /** URLs of the files that list the chapters of a film and their thumbnails. */
  annotations?: { titles?: string; thumbnails?: string };
  /** Data about the video, with the names that the analytics service uses. */
  mux?: { data: Record<string, string | undefined> };
}

export interface LoadRequest {
  source: Source;
  autoplay?: AutoplayOptions;
  /**
   * Start position in seconds. For live streams, it can also be the date at which this position was
   * broadcast.
   */
  startFrom?: number | Date;
  textTracks?: PlayerTextTrack[];
  customData?: CustomData;
  metadata?: MediaMetadata;
}

/** The target of the player's `play` and `pause`: the video, or an advertisement that interrupts it. */
export interface Playable {
  play: () => Promise<void>;
  pause: () => void;
}

export interface PlayerError {
  type: ErrorType;
  message: string;
}
