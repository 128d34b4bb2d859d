import { stringEnum } from '../foundation/stringEnum';
import { device } from '../platform/device';

// Time as a guide counts it, for guides that are drawn with the kit.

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
  /** The widest screen, in pixels, that is still too narrow. */
  screenBreakpoint?: number;
}

const columns = (className: string, numberOfColumns: number, screenBreakpoint?: number) => ({
  className,
  timeRange: numberOfColumns * THIRTY_MINUTES,
  numberOfColumns,
  screenBreakpoint,
});

/** How much of the day a guide shows at once. */
export const EPG_SIZES = {
  BIG: columns('six-columns', 6, 1024),
  MEDIUM: columns('three-columns', 3, 860),
  SMALL: columns('two-columns', 2),
  MEDIUM_PLUS: columns('four-columns', 4),
} satisfies Record<string, SizeEntry>;

export const DATE_FORMATS: Record<string, string> = { en_US: 'M/D', default: 'D/M' };

/** What the state of a guide's grid can be told. */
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

/** Epoch milliseconds or the text of a date. */
export type Time = number | string;

/** From when to when, in epoch milliseconds. */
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

/** Writes dates for the kit, which has no date library of its own. */
export type DateFormatter = (
  time: Time,
  pattern?: string,
  locale?: string,
) => { format(pattern: string): string };

/** Nothing for a time that nobody has given: the formatter would take it for now. */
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

/** The short pattern of day and month where the kit runs. */
export const getDateFormat = (): string | undefined =>
  DATE_FORMATS[device.language.replace('-', '_')] ?? DATE_FORMATS.default;

/** The last half hour that has struck, by the clock of UTC. */
export const getNearestHalfHour = (time: number | Date): number =>
  Number(time) - (Number(time) % THIRTY_MINUTES);

/** Where a guide begins that reaches so many hours back. */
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

/** The window before the anchor, else before what is shown, moved by the offset. */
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

/** The window after the anchor, else after what is shown. */
export function getFutureTimeRange(
  { current }: EPGTimeRange,
  width: number,
  anchor?: TimeWindow,
  { timeRange } = getSizeSpecifications(width),
): TimeWindow {
  const fromTs = anchor?.toTs || current.toTs;
  return { fromTs, toTs: fromTs + timeRange };
}

/** How a programme lies in the window that is shown; the first that holds counts. */
interface Placement {
  endsAndStartsInTimeRange?: boolean;
  differenceInPast?: boolean;
  differenceInFuture?: boolean;
  fillsEntireTimeRange?: boolean;
}

/** How much of the window a programme takes, in per cent. */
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
  const covered = lengths.find(([holds]) => holds)?.[1] ?? 0;
  return (100 * covered) / timeRange;
}
