import type { CastState } from '../constants';

interface BreakClip {
  id: string;
  clickThroughUrl?: string | null;
}

/** A break as the receiver tells of it. */
export interface ChromecastBreak {
  position: number;
  duration?: number;
  isWatched: boolean;
}

interface MediaInfo {
  breaks?: ChromecastBreak[] | null;
  breakClips?: BreakClip[] | null;
  metadata: { title?: string; images?: { url: string }[] } | null;
  /** When the second 0 of a live stream was on air, in seconds since 1970. */
  startAbsoluteTime?: number | null;
  tracks?: object[] | null;
}

/** What the receiver does, kept up to date by its controller. */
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
  /** So many seconds of an advertisement have to be seen; all of it where it is less than 0. */
  whenSkippable?: number | null;
  /** Where the receiver was when it was left. */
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

interface Page {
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

/** There only where the page has loaded the vendor's script. */
export function getCastScript() {
  const { cast, chrome } = globalThis as Page;
  const media = chrome?.cast?.media;
  return cast?.framework && media && { ...cast.framework, media };
}

export type CastScript = NonNullable<ReturnType<typeof getCastScript>>;
