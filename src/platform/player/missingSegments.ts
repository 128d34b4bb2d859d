import type { Engine } from './engine';
import type { DownloadFailure } from './limitRequests';
import type { Range } from './range';

/**
 * Time in milliseconds for which a missing segment is requested again before the video skips it. The server may
 * receive the segment a moment later.
 */
const SKIP_DELAY_MS = 5000;

/**
 * Maximum number of jumps without playback in between. If the segment after the last jump is missing as well, the
 * server probably has none of the segments.
 */
const MAX_SKIPS = 3;

/**
 * Distance between the end of a missing segment and the position at which the video continues, in seconds. After
 * a seek, the engine also loads the segment that contains the position 2 seconds earlier.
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
 * Returns a function that seeks to the end of a missing segment if the video has waited for the segment long
 * enough. Call it each time the engine reports that a segment is missing in all qualities.
 */
export function createSegmentSkipper(engine: Engine, video: HTMLVideoElement) {
  /** The segment that was missing last. */
  let missing: Range | undefined;
  let missingSince = 0;
  let skips = 0;

  engine.addEventListener('loading', () => {
    missing = undefined;
  });
  engine.addEventListener('downloadfailed', (event) => {
    const { context, httpResponseCode } = event as unknown as DownloadFailure;
    const { segment, stream } = context ?? {};
    if (!segment || stream?.type === 'text' || !isMissing(httpResponseCode)) return;
    const start = segment.getStartTime();
    const end = segment.getEndTime();
    // Don't wait again if the audio of the same segment is missing as well, or the next segment.
    const isSameGap = missing && start < missing.end + 1 && end > missing.start - 1;
    if (!isSameGap) missingSince = performance.now();
    missing = { start, end };
  });
  video.addEventListener('canplay', () => {
    skips = 0;
  });

  return () => {
    if (!missing || video.paused || performance.now() - missingSince < SKIP_DELAY_MS) return;
    const target = missing.end + SKIP_MARGIN;
    const canSkip = skips < MAX_SKIPS && target < engine.seekRange().end;
    if (!canSkip || !isWaitingFor({ start: missing.start, end: target }, video)) return;
    skips += 1;
    video.currentTime = target;
  };
}
