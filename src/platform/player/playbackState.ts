import type { Engine } from './engine';
import { MAX_LIVE_DELAY_SECONDS } from './liveEdge';
import type { PlaybackState } from './Playback';
import { listAudioTracks, listTracks } from './tracks';

/**
 * Maximum lead of playback over the end that the engine reports for a live stream, in seconds. Some
 * lead is normal, because the reported end is some segments too early. A larger lead means that the
 * device's clock was put back.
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

/** Whether this is a live stream and plays its latest part. */
export const isAtLiveEdge = (engine: Engine, { currentTime }: HTMLVideoElement) =>
  engine.isDynamic() && engine.seekRange().end - currentTime < MAX_LIVE_DELAY_SECONDS;

export function getPlaybackState(
  engine: Engine,
  video: HTMLVideoElement,
): Omit<PlaybackState, 'isInterrupted' | 'hasEnd'> {
  const { paused, readyState } = video;
  return {
    isReady: true,
    isPaused: paused,
    isWaiting: !paused && readyState < HTMLMediaElement.HAVE_FUTURE_DATA,
    isLive: engine.isDynamic(),
    isAtLiveEdge: isAtLiveEdge(engine, video),
    audioTracks: listAudioTracks(engine.getAudioTracks()),
    subtitles: listTracks(engine.getTextTracks()),
  };
}

/**
 * Whether the device's clock was put back while a live stream was playing. The engine uses the clock to
 * find the end of the stream, so the stream has to be loaded again.
 */
export const isClockPutBack = (engine: Engine, { currentTime }: HTMLVideoElement) =>
  engine.isDynamic() && currentTime - engine.seekRange().end > MAX_LEAD_SECONDS;
