import type { AutoplayOptions, ErrorType, SourceTypes } from './constants';

/** In seconds of the stream, as all times here unless they say otherwise. */
export interface TimeRange {
  start: number;
  end: number;
}

export interface Dimensions {
  videoWidth: number;
  videoHeight: number;
}

/** One quality of the picture. The one with the id -1 stands for whatever the engine chooses. */
export interface VideoLevel {
  /** In bit/s. */
  bitrate: number;
  height: number;
  id: number;
  /** Such as "720p". */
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
  /** Where it is, for those that the stream does not bring itself. */
  src?: string;
}

/** What a licence server is sent for one key system. */
export interface KeySystemOptions {
  licenseServerUrl: string;
  /** Asked again for each licence when it is a function. */
  headers: Record<string, string> | (() => Record<string, string>);
  customData?: string;
}

/** Fetches what FairPlay asks for. */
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

/** A source that says itself where it is. */
interface UrlSource {
  sourceType?: typeof SourceTypes.URL;
  url: string;
  contentType?: string;
  drm?: DrmOptions;
  textTracks?: PlayerTextTrack[];
}

/** A source of which only a resolver knows where it is. */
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
  /** In milliseconds since 1970; without it the address works for good. */
  expiry?: number;
}

/** What the controls show about a video. */
export interface MediaMetadata {
  title?: string;
  posterUrl?: string;
  logo?: Record<string, unknown>;
}

/** Data of a video for the plugins. */
export interface CustomData extends Record<string, unknown> {
  /** Within these, the viewer may go back and forth in a live stream. */
  seekableRangeLimits?: { start?: number | Date; end?: number | Date; stopAtEnd?: boolean };
  /** Where the chapters of a film are, and their pictures. */
  annotations?: { titles?: string; thumbnails?: string };
}

export interface LoadRequest {
  source: Source;
  autoplay?: AutoplayOptions;
  /** In seconds of the stream, or the time at which it was on air. */
  startFrom?: number | Date;
  textTracks?: PlayerTextTrack[];
  customData?: CustomData;
  metadata?: MediaMetadata;
}

/** What the viewer plays and pauses. */
export interface Playable {
  play: () => Promise<void>;
  pause: () => void;
}

export interface PlayerError {
  type: ErrorType;
  message: string;
}
