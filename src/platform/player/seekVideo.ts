import type { Engine } from './engine';

/**
 * Seeks to a position in seconds, and repeats the seek if the streaming engine overrides it. The engine notices a seek
 * only when the video fires `seeking`. If data of the previous position arrives before that, the engine mistakes the
 * part between the new position and this data for a gap in the stream, and skips it.
 */
export function seekVideo(engine: Engine, video: HTMLVideoElement, position: number) {
  const { currentSrc } = video;
  const repeat = () => {
    // Don't seek in the next video: `seeking` isn't fired if the video was replaced meanwhile.
    if (video.currentSrc === currentSrc) video.currentTime = position;
  };
  engine.addEventListener('gapjumped', repeat);
  const stop = () => engine.removeEventListener('gapjumped', repeat);
  video.addEventListener('seeking', stop, { once: true });
  video.currentTime = position;
}
