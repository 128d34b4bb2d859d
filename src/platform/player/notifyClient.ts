import type { PlayerCallbacks } from './contract';
import type { Playback } from './Playback';

/**
 * Length of the last part of a video on demand, in seconds. The client offers the next video during
 * this time.
 */
export const ENDING_SECONDS = 10;

/** Listens to the player and calls the client's callbacks when its state or position changes. */
export function notifyClient(
  getCallbacks: () => PlayerCallbacks,
  playback: Playback,
  video: HTMLVideoElement,
) {
  let previousState = playback.state();
  let lastPlaybackRate: number | undefined;
  let isAboutToEnd = false;

  const notifyProgress = () => getCallbacks().onProgress?.({ currentTime: video.currentTime });

  playback.onStateChange(() => {
    const previous = previousState;
    const current = playback.state();
    previousState = current;
    if (current.isWaiting !== previous.isWaiting) getCallbacks().onBuffer?.();
    if (!current.isReady) {
      isAboutToEnd = false;
      return;
    }
    if (!previous.isReady) getCallbacks().onLoad?.();
    if (!previous.isReady || (previous.isWaiting && !current.isWaiting))
      getCallbacks().onReadyForDisplay?.();
    const playbackRate = current.isPaused ? 0 : 1;
    if (playbackRate !== lastPlaybackRate) {
      lastPlaybackRate = playbackRate;
      getCallbacks().onPlaybackRateChange?.({ playbackRate });
    }
  });

  video.addEventListener('timeupdate', () => {
    const { isReady, isLive, isPaused } = playback.state();
    if (!isReady) return;
    if (!isPaused) notifyProgress();
    const isNowAboutToEnd = !isLive && video.duration - video.currentTime <= ENDING_SECONDS;
    if (isNowAboutToEnd !== isAboutToEnd) {
      isAboutToEnd = isNowAboutToEnd;
      getCallbacks().onVideoAboutToEnd?.({ isAboutToEnd });
    }
  });
  // Report the new position immediately, so that it is saved even if the viewer leaves at once.
  video.addEventListener('seeking', () => {
    if (playback.state().isReady) notifyProgress();
  });
  video.addEventListener('seeked', () => {
    if (playback.state().isReady) getCallbacks().onReadyForDisplay?.();
  });
}
