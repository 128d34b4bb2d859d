import { stringEnum } from '../foundation/stringEnum';
import { device } from '../platform/device';

export const ONE_SECOND = 1000;
export const ONE_MINUTE = 60 * ONE_SECOND;
export const FIFTEEN_MINUTES = 15 * ONE_MINUTE;
export const THIRTY_MINUTES = 30 * ONE_MINUTE;
export const ONE_HOUR = 60 * ONE_MINUTE;
export const DAY_TIME = 24 * ONE_HOUR;

interface SizeEntry {
  className: string;
  timeRange: number;
  numberOfColumns: number;
  /** Width of the screen, in pixels, above which this size is used. */
  screenBreakpoint?: number;
}

const columns = (className: string, numberOfColumns: number, screenBreakpoint?: number) => ({
  className,
  timeRange: numberOfColumns * THIRTY_MINUTES,
  numberOfColumns,
  screenBreakpoint,
});

/** Sizes of a guide. They differ in how many columns of half an hour are displayed at once. */
export const EPG_SIZES = {
  BIG: columns('six-columns', 6, 1024),
  MEDIUM: columns('three-columns', 3, 860),
  SMALL: columns('two-columns', 2),
  MEDIUM_PLUS: columns('four-columns', 4),
} satisfies Record<string, SizeEntry>;

export const DATE_FORMATS: Record<string, string> = { en_US: 'M/D', default: 'D/M' };

/** Types of the actions that change the grid of a guide. */
export const EPGActions = stringEnum(
  'SET_TIME_RANGE',
  'SET_COLUMNS_CLASS',
  'SET_TIME_RANGE_TO_PAGINATE',
  'SET_CHANNELS',
);
export const DateSliderActions = stringEnum(
  'SET_SLIDER_HOURS',
  'SET_HIDE_LEFT_ARROW',
  'SET_HIDE_RIGHT_ARROW',
  'SET_SHOW_DAY_ARROW',
);
export const ArrowDirection = { RIGHT: 'right', LEFT: 'left' } as const;

/** A time: milliseconds since 1970 or a date string. */
export type Time = number | string;

/** A time range in milliseconds since 1970. */
export interface TimeWindow {
  fromTs: number;
  toTs: number;
}

export interface EPGTimeRange {
  current: TimeWindow;
}

interface Programme {
  startDate: Time;
  endDate: Time;
}

/**
 * Formats dates. The caller passes this function, so that the guide doesn't depend on a date library.
 */
export type DateFormatter = (
  time: Time,
  pattern?: string,
  locale?: string,
) => { format(pattern: string): string };

/** Returns the formatted time, or an empty string if there is no time. */
export const getTime = (
  time: Time | null | undefined,
  formatter: DateFormatter,
  pattern = 'LT',
): string => (time ? formatter(time).format(pattern) : '');

export const getDateWithWeekday = (time: Time, locale: string, formatter: DateFormatter): string =>
  formatter(time, undefined, locale).format(locale === 'pt_PT' ? 'ddd, D MMM' : 'ddd, Do MMM');

export const getFormattedTimeValues = (
  programme: Partial<Programme> | null | undefined,
  formatter: DateFormatter,
  pattern?: string,
) => ({
  startTime: getTime(programme?.startDate, formatter, pattern),
  endTime: getTime(programme?.endDate, formatter, pattern),
});

export function getFormattedTime(programme: Programme, formatter: DateFormatter): string {
  const { startTime, endTime } = getFormattedTimeValues(programme, formatter);
  return `${startTime} - ${endTime}`;
}

/** Returns the pattern for day and month in the device's language. */
export const getDateFormat = (): string | undefined =>
  DATE_FORMATS[device.language.replace('-', '_')] ?? DATE_FORMATS.default;

/** Rounds a time down to a full half hour in UTC. */
export const getNearestHalfHour = (time: number | Date): number =>
  Number(time) - (Number(time) % THIRTY_MINUTES);

/** Returns the start of the guide: `hoursBack` hours ago, rounded down to a full half hour. */
export const getLowestTR = (hoursBack = 0): number =>
  getNearestHalfHour(Date.now()) - hoursBack * ONE_HOUR;

export const getFuture = ({ fromTs, toTs }: TimeWindow, ms: number): TimeWindow => ({
  fromTs: fromTs + ms,
  toTs: toTs + ms,
});

export const getPast = (window: TimeWindow, ms: number): TimeWindow => getFuture(window, -ms);

export function getSizeSpecifications(width: number): SizeEntry {
  const { BIG, MEDIUM, SMALL } = EPG_SIZES;
  return [BIG, MEDIUM].find(({ screenBreakpoint = 0 }) => width > screenBreakpoint) ?? SMALL;
}

/**
 * Returns the time range before `anchor` or, by default, before the displayed range. The result is
 * moved into the future by `offset` milliseconds.
 */
export function getPastTimeRange(
  { current }: EPGTimeRange,
  offset: number,
  width: number,
  anchor?: TimeWindow,
  { timeRange } = getSizeSpecifications(width),
): TimeWindow {
  const toTs = (anchor?.fromTs || current.fromTs) + offset;
  return { fromTs: toTs - timeRange, toTs };
}

/** Returns the time range after `anchor` or, by default, after the displayed range. */
export function getFutureTimeRange(
  { current }: EPGTimeRange,
  width: number,
  anchor?: TimeWindow,
  { timeRange } = getSizeSpecifications(width),
): TimeWindow {
  const fromTs = anchor?.toTs || current.toTs;
  return { fromTs, toTs: fromTs + timeRange };
}

/**
 * How a programme overlaps the displayed time range. No field is set if the programme is outside the
 * range.
 */
interface Placement {
  endsAndStartsInTimeRange?: boolean;
  differenceInPast?: boolean;
  differenceInFuture?: boolean;
  fillsEntireTimeRange?: boolean;
}

/** Returns how much of the displayed time range a programme covers, in percent. */
export function calculateProgrammePercentage(
  width: number,
  placement: Placement,
  programme: Programme,
  window: TimeWindow,
  { timeRange } = getSizeSpecifications(width),
): number {
  const start = new Date(programme.startDate).getTime();
  const end = new Date(programme.endDate).getTime();
  const lengths: [boolean | undefined, number][] = [
    [placement.endsAndStartsInTimeRange, end - start],
    [placement.differenceInPast, end - window.fromTs],
    [placement.differenceInFuture, window.toTs - start],
    [placement.fillsEntireTimeRange, timeRange],
  ];
  const covered = lengths.find(([applies]) => applies)?.[1] ?? 0;
  return (100 * covered) / timeRange;
}
