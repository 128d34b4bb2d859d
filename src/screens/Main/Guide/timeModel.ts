import { DAY_TIME, getNearestHalfHour, type TimeWindow } from '../../../cardkit/guideTime';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { HALF_HOUR, isBetween, ONE_MINUTE } from '../../../localisation/dates';
import { EPG_TIMESLOT_WIDTH, TIME_RANGE_TO_PAGINATE } from './layout';

/** Start and end of what is shown, as ISO-8601 texts. */
export type VisibleTimeRange = readonly [start: string, end: string];

/** Begins at the half hour that struck last. */
export function getPresentTimeRange(): TimeWindow {
  const fromTs = getNearestHalfHour(Date.now());
  return { fromTs, toTs: fromTs + TIME_RANGE_TO_PAGINATE };
}

export const getVisibleTimeRange = ({ fromTs, toTs }: TimeWindow): VisibleTimeRange => [
  new Date(fromTs).toISOString(),
  new Date(toTs).toISOString(),
];

/** How far the guide reaches. */
function getTimes() {
  const now = Date.now();
  return { now, from: now - DAY_TIME, to: now + 7 * DAY_TIME };
}

export const showPreviousArrow = (ts: number): boolean => ts >= getTimes().from;
export const showNextArrow = (ts: number): boolean => ts <= getTimes().to;

/** Whether a programme that began then can still be watched. */
export function isProgrammePlayable(startTs: number): boolean {
  const { from, now } = getTimes();
  return from <= startTs && startTs <= now;
}

/** Whether a programme is a live broadcast that is on, or still to come. */
export const isLiveBroadcast = ({ live, endDate }: Pick<EpgProgramme, 'live' | 'endDate'>) =>
  Boolean(live) && Date.now() <= endDate;

/** The width of what lies in the window that is shown. */
export function getCardWidth(
  startTs: number,
  endTs: number,
  [visibleStart, visibleEnd]: VisibleTimeRange,
): number {
  const from = Math.max(Date.parse(visibleStart), startTs);
  const to = Math.min(Date.parse(visibleEnd), endTs) - 1;
  return (EPG_TIMESLOT_WIDTH * (to - from)) / HALF_HOUR;
}

/** How far a programme begins from where the row does. */
export const getCardStart = (startTs: number, visibleTimeRange: VisibleTimeRange): number =>
  Math.max(0, getCardWidth(0, startTs, visibleTimeRange));

/**
 * From when to when the card with the focus reaches: that of a short programme is as wide as half an
 * hour, so that it can be read.
 */
export function getGrownRange(
  { startDate, endDate }: Pick<EpgProgramme, 'startDate' | 'endDate'>,
  [visibleStart, visibleEnd]: VisibleTimeRange,
): [from: number, to: number] {
  const from = Math.max(Date.parse(visibleStart), startDate);
  const to = Math.min(Date.parse(visibleEnd), endDate);
  const hasRoom = from + HALF_HOUR <= Date.parse(visibleEnd);
  return hasRoom ? [from, Math.max(to, from + HALF_HOUR)] : [to - HALF_HOUR, to];
}

/** How far the line of now stands from where the programmes begin. */
export function getForwardPosition(visibleStart: string): number {
  const minutes = Math.floor((Date.now() - Date.parse(visibleStart)) / ONE_MINUTE);
  return (minutes * ONE_MINUTE * EPG_TIMESLOT_WIDTH) / HALF_HOUR;
}

/** None in a window that now does not lie in. */
export const getLiveIndicatorPosition = ([start, end]: VisibleTimeRange): number | undefined =>
  isBetween(Date.now(), start, end) ? getForwardPosition(start) : undefined;
