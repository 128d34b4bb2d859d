import type { ChromecastBreak } from '../../engine/core/cast/castSdk';
import {
  type AdBreak,
  getContentTimeFromStreamTime,
} from '../../engine/core/plugins/advertising/breaks';
import type { TimeRange } from '../../engine/core/types';

/** A range without the breaks in it, and moved by those that lie before it. */
export const getContentRangeFromStreamRange = (
  { start, end }: TimeRange,
  breaks: AdBreak[],
): TimeRange => ({
  start: getContentTimeFromStreamTime(start, breaks),
  end: getContentTimeFromStreamTime(end, breaks),
});

/** Those of a receiver, of which some are announced before anybody knows how long they are. */
export const chromecastBreaksToBreaks = (breaks: ChromecastBreak[] = []): AdBreak[] =>
  breaks.flatMap(({ position, duration, isWatched }) =>
    duration ? [{ startTime: position, duration, isWatched }] : [],
  );
