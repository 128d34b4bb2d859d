import { DAY_TIME, getNearestHalfHour, type TimeWindow } from '../../../cardkit/guideTime';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { HALF_HOUR, isBetween, ONE_MINUTE } from '../../../localisation/dates';
import { EPG_TIMESLOT_WIDTH, TIME_RANGE_TO_PAGINATE } from './layout';

/** The period that the guide displays, as ISO 8601 dates. */
export type VisibleTimeRange = readonly [start: string, end: string];

/**
 * Returns the period that the guide displays at the present time. It begins at the last full or half
 * hour.
 */
export function getPresentTimeRange(): TimeWindow {
  const fromTs = getNearestHalfHour(Date.now());
  return { fromTs, toTs: fromTs + TIME_RANGE_TO_PAGINATE };
}

export const getVisibleTimeRange = ({ fromTs, toTs }: TimeWindow): VisibleTimeRange => [
  new Date(fromTs).toISOString(),
  new Date(toTs).toISOString(),
];

/**
 * Returns the present time and the period that the guide offers, from a day ago to a week ahead, in
 * milliseconds since 1970.
 */
function getTimes() {
  const now = Date.now();
  return { now, from: now - DAY_TIME, to: now + 7 * DAY_TIME };
}

export const showPreviousArrow = (ts: number): boolean => ts >= getTimes().from;
export const showNextArrow = (ts: number): boolean => ts <= getTimes().to;

/** Whether a programme with this start time has begun and can still be watched from its beginning. */
export function isProgrammePlayable(startTs: number): boolean {
  const { from, now } = getTimes();
  return from <= startTs && startTs <= now;
}

/** Whether a programme is a live broadcast that hasn't ended yet. */
export const isLiveBroadcast = ({ live, endDate }: Pick<EpgProgramme, 'live' | 'endDate'>) =>
  Boolean(live) && Date.now() <= endDate;

/** Returns the width of a programme's card in pixels. Counts only the hours that the guide displays. */
export function getCardWidth(
  startTs: number,
  endTs: number,
  [visibleStart, visibleEnd]: VisibleTimeRange,
): number {
  const from = Math.max(Date.parse(visibleStart), startTs);
  const to = Math.min(Date.parse(visibleEnd), endTs) - 1;
  return (EPG_TIMESLOT_WIDTH * (to - from)) / HALF_HOUR;
}

/** Returns the distance of a programme from the start of the displayed period, in pixels. */
export const getCardStart = (startTs: number, visibleTimeRange: VisibleTimeRange): number =>
  Math.max(0, getCardWidth(0, startTs, visibleTimeRange));

/**
 * Returns the period that the card of the focused programme covers. The card of a short programme
 * becomes as wide as half an hour, so that its texts are readable.
 */
export function getExpandedRange(
  { startDate, endDate }: Pick<EpgProgramme, 'startDate' | 'endDate'>,
  [visibleStart, visibleEnd]: VisibleTimeRange,
): [from: number, to: number] {
  const from = Math.max(Date.parse(visibleStart), startDate);
  const to = Math.min(Date.parse(visibleEnd), endDate);
  const fitsAfterStart = from + HALF_HOUR <= Date.parse(visibleEnd);
  return fitsAfterStart ? [from, Math.max(to, from + HALF_HOUR)] : [to - HALF_HOUR, to];
}

/** Returns the distance of the present time from the start of the displayed period, in pixels. */
export function getForwardPosition(visibleStart: string): number {
  const minutes = Math.floor((Date.now() - Date.parse(visibleStart)) / ONE_MINUTE);
  return (minutes * ONE_MINUTE * EPG_TIMESLOT_WIDTH) / HALF_HOUR;
}

/**
 * Returns the position of the line at the present time, in pixels, or undefined if that time isn't
 * displayed.
 */
export const getLiveIndicatorPosition = ([start, end]: VisibleTimeRange): number | undefined =>
  isBetween(Date.now(), start, end) ? getForwardPosition(start) : undefined;
