import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import { rejectDamagedSegments } from './damagedSegments';
import type { Engine } from './engine';
import type { DownloadFailure } from './limitRequests';
import type { Range } from './range';

/**
 * Time in milliseconds for which a missing segment of a live stream is requested again before the video skips it.
 * The server may receive the segment a moment later.
 */
const SKIP_DELAY_MS = 5000;

/**
 * Maximum number of jumps without playback in between. If the segment after the last jump is missing as well, the
 * server probably has none of the segments.
 */
const MAX_SKIPS = 5;

/**
 * Distance between a missing segment and the position at which the video continues, in seconds. After a seek, the
 * engine also loads the segment that contains the position 2 seconds earlier.
 */
const SKIP_MARGIN = 2.1;

/** Whether a server that responds with this HTTP status doesn't have the requested file. */
export const isMissing = (status?: number | null) => status === 404 || status === 410;

/** Whether the video waits for the data of this range. It may stop a moment before the range begins. */
export const isWaitingFor = (
  { start, end }: Range,
  { currentTime, readyState }: HTMLVideoElement,
): boolean =>
  readyState < HTMLMediaElement.HAVE_FUTURE_DATA && currentTime > start - 1 && currentTime < end;

/**
 * Finds segments that the server doesn't have or that are damaged, and lets the video continue behind them. The
 * engine itself would request them forever. Calls `onEnd` if the end of a film is missing.
 */
export function createSegmentSkipper(engine: Engine, video: HTMLVideoElement, onEnd: () => void) {
  /** The missing segment that the video reaches first. */
  let missing: Range | undefined;
  let missingSince = 0;
  let skips = 0;

  function addMissing(segment: shaka.media.SegmentReference) {
    const start = segment.getStartTime();
    const end = segment.getEndTime();
    // Ignore later segments until the video has passed this one: the engine also requests segments far ahead.
    if (missing && start > missing.start && video.currentTime < missing.end) return;
    // Don't wait again if the audio of the same segment is missing as well, or the next segment.
    const isSameGap = missing && start < missing.end + 1 && end > missing.start - 1;
    if (!isSameGap) missingSince = performance.now();
    missing = { start, end };
  }

  engine.addEventListener('loading', () => {
    missing = undefined;
  });
  engine.addEventListener('downloadfailed', (event) => {
    const { context, httpResponseCode } = event as unknown as DownloadFailure;
    const { segment, stream } = context ?? {};
    if (segment && stream?.type !== 'text' && isMissing(httpResponseCode)) addMissing(segment);
  });
  rejectDamagedSegments(engine, addMissing);
  video.addEventListener('canplay', () => {
    skips = 0;
  });

  /** Returns the position behind the missing segment. Undefined if the stream ends there. */
  function getNextPosition() {
    const position = missing ? missing.end + SKIP_MARGIN : Number.NaN;
    return position < engine.seekRange().end ? position : undefined;
  }

  return {
    /** Whether the video waits for a missing segment that won't arrive any more. */
    isStuck() {
      if (!missing || video.paused) return false;
      if (engine.isDynamic() && performance.now() - missingSince < SKIP_DELAY_MS) return false;
      return isWaitingFor({ start: missing.start, end: missing.end + SKIP_MARGIN }, video);
    },

    /** Seeks to the end of the missing segment. Returns false if too many segments are missing. */
    skip() {
      const position = getNextPosition();
      if (position === undefined) {
        if (!engine.isDynamic()) onEnd();
        return true;
      }
      if (skips === MAX_SKIPS) return false;
      skips += 1;
      video.currentTime = position;
      return true;
    },

    /**
     * Returns where the stream can start if its first segment is missing: behind the segment or, if the stream ends
     * there, a moment before. Undefined if another part of the stream is missing.
     */
    findStart() {
      if (!missing) return undefined;
      const earlier = Math.max(missing.start - SKIP_MARGIN, engine.seekRange().start);
      return getNextPosition() ?? earlier;
    },
  };
}
