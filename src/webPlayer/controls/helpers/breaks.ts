import type { ChromecastBreak } from '../../engine/core/cast/castSdk';
import {
  type AdBreak,
  getContentTimeFromStreamTime,
} from '../../engine/core/plugins/advertising/breaks';
import type { TimeRange } from '../../engine/core/types';

/** Converts a range of the stream to content times, which don't include the advertisement breaks. */
export const getContentRangeFromStreamRange = (
  { start, end }: TimeRange,
  breaks: AdBreak[],
): TimeRange => ({
  start: getContentTimeFromStreamTime(start, breaks),
  end: getContentTimeFromStreamTime(end, breaks),
});

/**
 * Converts the breaks that a Chromecast receiver reports. Breaks without a duration are left out: some
 * are announced before their duration is known.
 */
export const chromecastBreaksToBreaks = (breaks: ChromecastBreak[] = []): AdBreak[] =>
  breaks.flatMap(({ position, duration, isWatched }) =>
    duration ? [{ startTime: position, duration, isWatched }] : [],
  );
