import type { PlayerCallbacks } from './contract';
import type { Playback } from './Playback';

/**
 * Length of the last part of a video on demand, in seconds. The client offers the next video during
 * this time.
 */
const ENDING_SECONDS = 10;

/**
 * Reports when a video on demand reaches its last seconds, and when the viewer seeks back from there.
 * Also reports a seek that stays within the last seconds: the video is then about to end again.
 */
export function createEndingReporter(getCallbacks: () => PlayerCallbacks) {
  let isAboutToEnd = false;
  let lastPosition = 0;
  function report(isNowAboutToEnd: boolean) {
    if (isNowAboutToEnd === isAboutToEnd) return;
    isAboutToEnd = isNowAboutToEnd;
    getCallbacks().onVideoAboutToEnd?.({ isAboutToEnd });
  }
  return {
    /** Called with each new position and the length of the video, in seconds. */
    update(position: number, duration: number) {
      // After a seek back, report the ending with the next position at the earliest. Otherwise, the
      // client wouldn't notice the seek: it would only render the latest report.
      const hasSoughtBack = position < lastPosition;
      lastPosition = position;
      report(!hasSoughtBack && duration - position <= ENDING_SECONDS);
    },
    /** Called when the video is loaded, because the client then forgets earlier reports. */
    reset() {
      isAboutToEnd = false;
    },
  };
}

/** Listens to the player and calls the client's callbacks when its state or position changes. */
export function notifyClient(
  getCallbacks: () => PlayerCallbacks,
  playback: Playback,
  video: HTMLVideoElement,
) {
  let previousState = playback.state();
  let lastPlaybackRate: number | undefined;
  const ending = createEndingReporter(getCallbacks);

  const notifyProgress = () => getCallbacks().onProgress?.({ currentTime: video.currentTime });
  function updateEnding() {
    if (!playback.state().isLive) ending.update(video.currentTime, video.duration);
  }

  playback.onStateChange(() => {
    const previous = previousState;
    const current = playback.state();
    previousState = current;
    if (current.isWaiting !== previous.isWaiting) getCallbacks().onBuffer?.();
    if (!current.isReady) {
      ending.reset();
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
    const { isReady, isPaused } = playback.state();
    if (!isReady) return;
    if (!isPaused) notifyProgress();
    updateEnding();
  });
  // Report the new position immediately, so that it is saved even if the viewer leaves at once.
  video.addEventListener('seeking', () => {
    if (!playback.state().isReady) return;
    notifyProgress();
    updateEnding();
  });
  video.addEventListener('seeked', () => {
    if (playback.state().isReady) getCallbacks().onReadyForDisplay?.();
  });
}
