import { createListeners } from '../../listeners';
import type { Playback, PlaybackState } from '../Playback';

/** After so many repeats, a held key goes further at each, up to so many times as far. */
const PACE = 20;
const FURTHEST = 6;
/** A held key stops so many seconds before the end. */
const MARGIN = 10;
/** Without a key for so long, the viewer has arrived; in milliseconds. */
const REST = 250;
/** The first jump waits until the bar is drawn. */
const FRAME = 20;

export type Jumps = ReturnType<typeof jumpsIn>;

interface Searched extends Pick<Playback, 'position' | 'range' | 'onProgress' | 'seekTo'> {
  state(): Pick<PlaybackState, 'isReady' | 'hasEnd'>;
}

/**
 * Jumps through a video. The bar shows each one at once. The video follows the first one, too, but
 * then waits until the viewer has arrived: it would have to load at every place on the way.
 */
export function jumpsIn(playback: Searched) {
  const moves = createListeners<number>();
  let target: number | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let repeats = 0;
  let lastJump = Number.NEGATIVE_INFINITY;

  const position = () => target ?? playback.position();

  function arrive() {
    if (target !== undefined && playback.state().isReady) playback.seekTo(target);
    target = undefined;
  }

  return {
    /** Where the viewer is, or is about to be. */
    position,
    /** Told how far each jump leads, in seconds. */
    onJump: moves.add,
    /** Told of each jump, and as the video goes on. */
    onMove(listener: () => void) {
      const ends = [moves.add(listener), playback.onProgress(listener)];
      return () => {
        for (const end of ends) end();
      };
    },
    /** Forwards or, below zero, backwards. */
    jump(seconds: number, isRepeat = false) {
      const { isReady, hasEnd } = playback.state();
      if (!isReady) return;
      repeats = isRepeat ? repeats + 1 : 0;
      const pace = Math.min(1 + Math.floor(repeats / PACE), FURTHEST);
      const { start, end } = playback.range();
      // Who holds the key to look for a place near the end does not mean to leave the video.
      const last = isRepeat && hasEnd ? Math.max(end - MARGIN, position()) : end;
      const step = seconds * pace;
      target = Math.min(Math.max(position() + step, start), last);
      const now = performance.now();
      const isFirst = !isRepeat && now - lastJump > REST;
      lastJump = now;
      clearTimeout(timer);
      timer = setTimeout(arrive, isFirst ? FRAME : REST);
      moves.notify(step);
    },
    /** The video that was meant is gone. */
    stop() {
      clearTimeout(timer);
      target = undefined;
    },
  };
}
