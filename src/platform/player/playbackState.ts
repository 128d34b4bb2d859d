import type { Engine } from './engine';
import type { PlaybackState } from './Playback';
import { listAudioTracks, listTracks } from './tracks';

/** Delay behind the end of a live stream, in seconds, up to which playback counts as live. */
const MAX_LIVE_DELAY_SECONDS = 8;

/**
 * Time by which playback may be ahead of the end of a live stream, in seconds. This is normal, because
 * the engine reports an end that is some segments before the latest one.
 */
const MAX_LEAD_SECONDS = 60;

/** State of a player that has no video, or whose video isn't ready. */
export const idleState: PlaybackState = {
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

export function getPlaybackState(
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
    isAtLiveEdge: isLive && engine.seekRange().end - currentTime < MAX_LIVE_DELAY_SECONDS,
    audioTracks: listAudioTracks(engine.getAudioTracks()),
    subtitles: listTracks(engine.getTextTracks()),
  };
}

/**
 * Returns whether the device's clock was put back since a live stream was loaded. The engine computes
 * the end of the stream from this clock, so a seek by some seconds would lead back by hours.
 */
export const isClockPutBack = (engine: Engine, { currentTime }: HTMLVideoElement) =>
  engine.isLive() && currentTime - engine.seekRange().end > MAX_LEAD_SECONDS;
