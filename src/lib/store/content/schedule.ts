import { getDateTimeLong, getTimezoneOffsetAt } from '../../../localisation/dates';
import { DATE_FORMATS } from '../../../localisation/formats';

/** Returns the start of the day in the time zone of the device, in milliseconds since 1970. */
export const convertToDay = (time: number | string): number => new Date(time).setHours(0, 0, 0, 0);

/**
 * Returns the start of the week (Monday) that contains `time`, in milliseconds since 1970. With `days`,
 * this many days are added to the result.
 */
function startOfWeek(time: number, days = 0): number {
  const date = new Date(time);
  const sinceMonday = (date.getDay() + 6) % 7;
  return new Date(
    date.getFullYear(),
    date.getMonth(),
    date.getDate() - sinceMonday + days,
  ).getTime();
}

/**
 * Returns the heading of the schedule under which an event with this start time is listed. Events of
 * past weeks count as "later".
 */
export function getScheduleBucketSubSection(time: number): 'liveThisWeek' | 'nextWeek' | 'later' {
  const now = Date.now();
  const week = startOfWeek(time);
  if (week === startOfWeek(now)) return 'liveThisWeek';
  return week === startOfWeek(now, 7) ? 'nextWeek' : 'later';
}

/** Returns a date in the format of the headings in the schedule, such as "Wednesday 4th March". */
export function getFormatedStartDate(locale: string, time: number): string {
  const { scheduleTitleFormat } = DATE_FORMATS;
  const format = scheduleTitleFormat[locale] ?? scheduleTitleFormat.default;
  return getDateTimeLong(time, locale, getTimezoneOffsetAt(time), format);
}
