import type { CastState } from '../constants';

interface BreakClip {
  id: string;
  clickThroughUrl?: string | null;
}

/** An advertisement break in the video that a cast receiver plays. */
export interface ChromecastBreak {
  position: number;
  duration?: number;
  isWatched: boolean;
}

interface MediaInfo {
  breaks?: ChromecastBreak[] | null;
  breakClips?: BreakClip[] | null;
  metadata: { title?: string; images?: { url: string }[] } | null;
  /** Time at which second 0 of a live stream was broadcast, in seconds since 1970. */
  startAbsoluteTime?: number | null;
  tracks?: object[] | null;
}

/** State of a cast receiver. The SDK's `RemotePlayerController` keeps it up to date. */
export interface RemotePlayer {
  isPaused: boolean;
  playerState: string | null;
  currentTime: number;
  duration: number;
  mediaInfo: MediaInfo | null;
  liveSeekableRange?: { start: number; end: number } | null;
  isPlayingBreak: boolean;
  breakClipId: string | null;
  currentBreakClipTime: number | null;
  /**
   * Time after which the current advertisement can be skipped, in seconds. Negative or missing if it
   * can't be skipped.
   */
  whenSkippable?: number | null;
  /** State of the receiver when it disconnected. Null while it is connected. */
  savedPlayerState: Pick<RemotePlayer, 'currentTime' | 'isPaused' | 'mediaInfo'> | null;
}

export interface RemotePlayerController {
  addEventListener: (type: string, listener: () => void) => void;
  removeEventListener: (type: string, listener: () => void) => void;
  playOrPause: () => void;
  seek: () => void;
  stop: () => void;
}

export interface CastSession {
  getCastDevice: () => { friendlyName: string };
  getMediaSession: () => { idleReason: string | null } | null;
  loadMedia: (request: object) => Promise<unknown>;
}

export interface CastContext {
  addEventListener: (type: string, listener: () => void) => void;
  removeEventListener: (type: string, listener: () => void) => void;
  getCastState: () => CastState;
  getCurrentSession: () => CastSession | null;
  requestSession: () => Promise<unknown>;
  endCurrentSession: (stopsReceiver: boolean) => void;
}

interface CastWindow {
  cast?: {
    framework?: {
      CastContext: { getInstance: () => CastContext };
      CastContextEventType: { CAST_STATE_CHANGED: string };
      RemotePlayer: new () => RemotePlayer;
      RemotePlayerController: new (remote: RemotePlayer) => RemotePlayerController;
      RemotePlayerEventType: { ANY_CHANGE: string };
    };
  };
  chrome?: {
    cast?: {
      media: {
        GenericMediaMetadata: new () => NonNullable<MediaInfo['metadata']>;
        LoadRequest: new (
          media: MediaInfo,
        ) => {
          activeTrackIds?: number[] | null;
          autoplay?: boolean;
          currentTime?: number;
          customData?: object | null;
        };
        MediaInfo: new (url: string, contentType: string) => MediaInfo;
        PlayerState: Record<'PLAYING' | 'PAUSED' | 'BUFFERING' | 'IDLE', string>;
        IdleReason: Record<'FINISHED', string>;
        Track: new (id: number, type: string) => object;
        TrackType: Record<'TEXT', string>;
        TextTrackType: Record<'SUBTITLES', string>;
      };
    };
  };
}

/** Returns the cast SDK, or undefined if the page hasn't loaded it. */
export function getCastSdk() {
  const { cast, chrome } = globalThis as CastWindow;
  const media = chrome?.cast?.media;
  return cast?.framework && media && { ...cast.framework, media };
}

export type CastSdk = NonNullable<ReturnType<typeof getCastSdk>>;
