import { createListeners } from '../../listeners';
import type { Playback, PlaybackState } from '../Playback';

/**
 * Number of repeated key events after which the jumps of a held key become longer. They grow again each
 * time this number is reached.
 */
const REPEATS_PER_STEP = 20;
/** Maximum length of a jump by a held key, as a multiple of the first jump. */
const MAX_FACTOR = 6;
/** Distance from the end of a video, in seconds, at which seeking with a held key stops. */
const END_MARGIN_SECONDS = 10;
/** Time without a jump after which the video seeks to the chosen position, in milliseconds. */
const SEEK_DELAY_MS = 250;
/**
 * Delay of the first seek, in milliseconds, so that the seek bar is rendered before the seek starts.
 */
const FIRST_SEEK_DELAY_MS = 20;

export type Jumps = ReturnType<typeof createJumps>;

interface JumpPlayback extends Pick<Playback, 'position' | 'range' | 'onProgress' | 'seekTo'> {
  state(): Pick<PlaybackState, 'isReady' | 'hasEnd'>;
}

/**
 * Handles the jumps by which the viewer seeks through a video. The seek bar follows each jump
 * immediately. The video follows the first jump, and then seeks again when the viewer has stopped
 * jumping, so that it doesn't load data at each position in between.
 */
export function createJumps(playback: JumpPlayback) {
  const jumpListeners = createListeners<number>();
  let target: number | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let repeats = 0;
  let lastJump = Number.NEGATIVE_INFINITY;

  const position = () => target ?? playback.position();

  function seekToTarget() {
    if (target !== undefined && playback.state().isReady) playback.seekTo(target);
    target = undefined;
  }

  return {
    /**
     * Returns the position that the viewer has chosen, or the current position if no seek is pending.
     */
    position,
    /**
     * Adds a listener that is called after each jump with its length in seconds, which is negative for
     * a jump backward.
     */
    onJump: jumpListeners.add,
    /**
     * Adds a listener that is called when `position()` changes: after each jump, and regularly while
     * the video plays.
     */
    onMove(listener: () => void) {
      const unsubscribers = [jumpListeners.add(listener), playback.onProgress(listener)];
      return () => {
        for (const end of unsubscribers) end();
      };
    },
    /**
     * Jumps forward, or backward if `seconds` is negative. `isRepeat` is true for the repeated events
     * of a held key.
     */
    jump(seconds: number, isRepeat = false) {
      const { isReady, hasEnd } = playback.state();
      if (!isReady) return;
      repeats = isRepeat ? repeats + 1 : 0;
      const factor = Math.min(1 + Math.floor(repeats / REPEATS_PER_STEP), MAX_FACTOR);
      const { start, end } = playback.range();
      // Stop shortly before the end while a key is held: the viewer probably looks for a scene there
      // and doesn't want the video to end.
      const lastPosition =
        isRepeat && hasEnd ? Math.max(end - END_MARGIN_SECONDS, position()) : end;
      const step = seconds * factor;
      target = Math.min(Math.max(position() + step, start), lastPosition);
      const now = performance.now();
      const isFirstJump = !isRepeat && now - lastJump > SEEK_DELAY_MS;
      lastJump = now;
      clearTimeout(timer);
      timer = setTimeout(seekToTarget, isFirstJump ? FIRST_SEEK_DELAY_MS : SEEK_DELAY_MS);
      jumpListeners.notify(step);
    },
    /** Cancels the pending seek. Called when the video or its player is closed. */
    stop() {
      clearTimeout(timer);
      target = undefined;
    },
  };
}
