import type { Engine } from './engine';
import type { PlaybackState } from './Playback';
import { listSounds, listTracks } from './tracks';

/** How far behind its latest moment a live stream may be and still be live, in seconds. */
const LIVE = 8;

/**
 * Seconds by which playback may be ahead of the end of a live stream, which the engine sets some segments before the
 * latest one.
 */
const MAX_LEAD_S = 60;

/** Nothing is there that could be played. */
export const idle: PlaybackState = {
  isReady: false,
  isPaused: false,
  isWaiting: false,
  isInterrupted: false,
  isLive: false,
  hasEnd: false,
  isAtLiveEdge: false,
  audioTracks: [],
  subtitles: [],
};

export function playbackState(
  engine: Engine,
  video: HTMLVideoElement,
): Omit<PlaybackState, 'isInterrupted' | 'hasEnd'> {
  const { paused, readyState, currentTime } = video;
  const isLive = engine.isLive();
  return {
    isReady: true,
    isPaused: paused,
    isWaiting: !paused && readyState < HTMLMediaElement.HAVE_FUTURE_DATA,
    isLive,
    isAtLiveEdge: isLive && engine.seekRange().end - currentTime < LIVE,
    audioTracks: listSounds(engine.getAudioTracks()),
    subtitles: listTracks(engine.getTextTracks()),
  };
}

/**
 * Whether the device's clock was put back since a live stream was loaded. The engine computes the end of the stream
 * from this clock, so a seek by some seconds would lead back by hours.
 */
export const isClockPutBack = (engine: Engine, { currentTime }: HTMLVideoElement) =>
  engine.isLive() && currentTime - engine.seekRange().end > MAX_LEAD_S;
