import type { PlayerReports } from './contract';
import type { Playback } from './Playback';

/** How much of a video on demand is its end, in seconds. */
export const CLOSING = 10;

/** Tells the client what happens to the videos of a player. */
export function reportTo(client: () => PlayerReports, playback: Playback, video: HTMLVideoElement) {
  let last = playback.state();
  let rate: number | undefined;
  let isAboutToEnd = false;

  const tellProgress = () => client().onProgress?.({ currentTime: video.currentTime });

  playback.onStateChange(() => {
    const before = last;
    const now = playback.state();
    last = now;
    if (now.isWaiting !== before.isWaiting) client().onBuffer?.();
    if (!now.isReady) {
      isAboutToEnd = false;
      return;
    }
    if (!before.isReady) client().onLoad?.();
    if (!before.isReady || (before.isWaiting && !now.isWaiting)) client().onReadyForDisplay?.();
    const playbackRate = now.isPaused ? 0 : 1;
    if (playbackRate !== rate) {
      rate = playbackRate;
      client().onPlaybackRateChange?.({ playbackRate });
    }
  });

  video.addEventListener('timeupdate', () => {
    const { isReady, isLive, isPaused } = playback.state();
    if (!isReady) return;
    if (!isPaused) tellProgress();
    const isNowAboutToEnd = !isLive && video.duration - video.currentTime <= CLOSING;
    if (isNowAboutToEnd !== isAboutToEnd) {
      isAboutToEnd = isNowAboutToEnd;
      client().onVideoAboutToEnd?.({ isAboutToEnd });
    }
  });
  // Who jumps and leaves at once finds the place again, too.
  video.addEventListener('seeking', () => {
    if (playback.state().isReady) tellProgress();
  });
  video.addEventListener('seeked', () => {
    if (playback.state().isReady) client().onReadyForDisplay?.();
  });
}
