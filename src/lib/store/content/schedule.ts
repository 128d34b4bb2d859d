import { getDateTimeLong, getTimezoneOffsetAt } from '../../../localisation/dates';
import { DATE_FORMATS } from '../../../localisation/formats';

/** The first moment of a time's day on the viewer's clock. */
export const convertToDay = (time: number | string): number => new Date(time).setHours(0, 0, 0, 0);

/** Midnight before the Monday of a time's week; days may be added for another week. */
function weekOf(time: number, days = 0): number {
  const date = new Date(time);
  const sinceMonday = (date.getDay() + 6) % 7;
  return new Date(
    date.getFullYear(),
    date.getMonth(),
    date.getDate() - sinceMonday + days,
  ).getTime();
}

/** Under which heading of the schedule something stands. The clock is read each time: sets run for weeks. */
export function getScheduleBucketSubSection(time: number): 'liveThisWeek' | 'nextWeek' | 'later' {
  const now = Date.now();
  const week = weekOf(time);
  if (week === weekOf(now)) return 'liveThisWeek';
  return week === weekOf(now, 7) ? 'nextWeek' : 'later';
}

/** A day as the title of a schedule row. */
export function getFormatedStartDate(locale: string, time: number): string {
  const { scheduleTitleFormat } = DATE_FORMATS;
  const format = scheduleTitleFormat[locale] ?? scheduleTitleFormat.default;
  return getDateTimeLong(time, locale, getTimezoneOffsetAt(time), format);
}
