/**
 * Duration of an interruption, in milliseconds, after which the player returns to the live edge. After a
 * shorter one, the video continues where it has stopped: if the server is slow, it needs the delay to
 * build up a buffer.
 */
const LONG_INTERRUPTION_MS = 8000;

/**
 * Minimum time between two returns to the live edge, in milliseconds. Each return empties the buffer: if the
 * network fails every minute, the video would stop each time.
 */
const MIN_RETURN_INTERVAL_MS = 5 * 60_000;

/**
 * Duration of an interruption, in milliseconds, after which the player returns in any case: no buffer is long
 * enough for such interruptions, and the stream may no longer contain the part where the video has stopped.
 */
const VERY_LONG_INTERRUPTION_MS = 60_000;

/**
 * Maximum delay behind a live stream, in seconds, at which viewers count as watching live. They return to
 * the live edge after a long interruption.
 */
export const MAX_LIVE_DELAY_SECONDS = 8;

/**
 * Maximum time between two calls, in milliseconds, for which a later end means that playlists are arriving
 * now. After a longer time, for example a pause, they may have arrived long ago.
 */
const MAX_INTERVAL_MS = 1000;

interface LivePosition {
  /** End of the live stream that the streaming engine knows, in seconds. */
  end: number;
  isNearEnd: boolean;
  /** Whether the viewer has just chosen this position. */
  isSeeking: boolean;
}

/**
 * Creates a function that returns whether the viewer watches the latest part of a live stream. Call it
 * several times a second while the video plays.
 *
 * While no playlists arrive, the known end of the stream stands still. Viewers who watch with a delay then
 * come closer to this end, but not to the live edge.
 */
export function createLiveCheck() {
  let isLive = true;
  let lastEnd = 0;
  let lastCallAt = 0;
  return ({ end, isNearEnd, isSeeking }: LivePosition): boolean => {
    const now = performance.now();
    const isMoving = end !== lastEnd && now - lastCallAt < MAX_INTERVAL_MS;
    isLive = isNearEnd && (isLive || isSeeking || isMoving);
    lastEnd = end;
    lastCallAt = now;
    return isLive;
  };
}

/**
 * Creates a function that returns whether the player has to return to the live edge. Call it when the video
 * continues, with the time at which the interruption began.
 *
 * This rule doesn't apply when the player loads the stream again. A viewer who has watched live then always
 * continues at the live edge, because a segment may be missing where the video has stopped.
 */
export function createReturnRule() {
  let lastReturnAt = Number.NEGATIVE_INFINITY;
  return (startTime: number): boolean => {
    const now = performance.now();
    const hasReturnedRecently = now - lastReturnAt < MIN_RETURN_INTERVAL_MS;
    const minDuration = hasReturnedRecently ? VERY_LONG_INTERRUPTION_MS : LONG_INTERRUPTION_MS;
    if (now - startTime < minDuration) return false;
    lastReturnAt = now;
    return true;
  };
}
