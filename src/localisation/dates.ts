import { format as formatPattern } from 'date-fns/format';
import { Platform } from '../platform/Platform';
import { getTokenLibLocale, patternLibLocaleObject } from './dateLocales';
import { dayjs } from './dayjs';
import { DATE_FORMATS, FORMAT_KEYS, getDateFormat, getDurationTimeFormat } from './formats';

export const ONE_MINUTE = 60_000;
export const HALF_HOUR = 30 * ONE_MINUTE;
export const ONE_HOUR = 60 * ONE_MINUTE;
export const DAY = 'day';

/** A time in milliseconds, a date, or the text of a date. The service may leave out a date. */
export type DateValue = number | string | Date | null | undefined;

// Converts a missing date to an invalid one. From `null`, `new Date` would create 1 January 1970.
const toDate = (value: DateValue) => new Date(value ?? Number.NaN);

/** Returns the dayjs id of a locale, or that of English if the locale hasn't been loaded. */
function findLoadedLocale(locale: string): string {
  // If the locale is only the viewer's language, such as "pt", use the viewer's complete locale.
  const id = getTokenLibLocale(locale === Platform.lang ? Platform.locale() : locale);
  return id in dayjs.Ls ? id : 'en';
}

/**
 * Formats a date and time in words. The text is in UTC, unless an offset is passed. For the viewer's
 * local time, pass the result of `getTimezoneOffsetAt` for the same time.
 */
export function getDateTimeLong(
  ms: number,
  locale?: string,
  offset = 0,
  format: string = DATE_FORMATS.TIME_DATE_LONG,
): string {
  const date = dayjs.utc(ms - offset);
  if (!date.isValid()) return '';
  return (locale ? date.locale(findLoadedLocale(locale)) : date).format(format);
}

/**
 * Formats a date as usual in the region of the locale, such as "22/03/2026". Uses UTC, unless an offset
 * is passed.
 * @public For dates without a time.
 */
export const getDate = (ms: number, locale: string, offset = 0) =>
  getDateTimeLong(ms, locale, offset, getDateFormat(locale).formatDate);

/**
 * Formats a time as usual in the region of the locale, such as "12:05". Uses UTC, unless an offset is
 * passed.
 * @public For times without a date.
 */
export const getTime = (ms: number, locale: string, offset = 0) =>
  getDateTimeLong(ms, locale, offset, getDateFormat(locale).formatTime);

/**
 * Formats a time and a date as usual in the region of the locale, such as "12:05, 22/03/26". `offset`
 * is UTC minus local time, in milliseconds. By default, the time is in UTC.
 * @public For screens that display the date and the time together.
 */
export const getDateTime = (ms: number, locale: string, offset = 0) =>
  getDateTimeLong(ms, locale, offset, getDateFormat(locale).formatDateTime);

/**
 * Formats a duration of less than a day. For example, 75 seconds become "01:15" or, with
 * `withCharacters`, "01m 15s".
 */
export function getDuration(seconds: number, withCharacters = false): string {
  const length = Math.abs(seconds);
  const format = getDurationTimeFormat(length, withCharacters);
  const text = getDateTimeLong(length * 1000, undefined, 0, format);
  return seconds < 0 ? `-${text}` : text;
}

/**
 * Formats the start time of a chapter. Pass the same time in seconds and in milliseconds. The text
 * contains hours if the chapter starts after the first hour.
 */
export const getAnnotationFormattedTime = (seconds: number, ms: number) =>
  getDateTimeLong(ms, undefined, 0, getDurationTimeFormat(seconds));

function formatOffset(minutes: number): string {
  const length = Math.abs(minutes);
  const [hours, rest] = [Math.floor(length / 60), length % 60].map((part) =>
    String(part).padStart(2, '0'),
  );
  return `${minutes > 0 ? '-' : '+'}${hours}:${rest}`;
}

function getTimezoneName(): string | undefined {
  try {
    const { timeZone } = new Intl.DateTimeFormat().resolvedOptions();
    return timeZone === 'Etc/Unknown' ? undefined : timeZone;
  } catch {
    // Return undefined if the device doesn't know its time zone. The caller then uses the offset.
    return undefined;
  }
}

/**
 * Returns the name of the device's time zone, such as "Asia/Tokyo", or its offset if the device doesn't
 * know the name. If an offset other than 0 is passed, in minutes, formats this offset: -330 becomes
 * "+05:30".
 */
export function getTimezoneOffset(minutes?: number): string {
  if (minutes) return formatOffset(minutes);
  return getTimezoneName() || formatOffset(new Date().getTimezoneOffset());
}

/**
 * Returns UTC minus local time in milliseconds, which is negative east of Greenwich. Uses `minutes` if
 * it isn't 0, otherwise the device's current offset. For another day, use `getTimezoneOffsetAt`,
 * because clocks may change in between.
 * @public For the local time of events on the current day.
 */
export const getTimezoneOffsetInMs = (minutes?: number) =>
  ONE_MINUTE * (minutes || new Date().getTimezoneOffset());

export const getTimezoneOffsetAt = (value: DateValue) =>
  ONE_MINUTE * toDate(value).getTimezoneOffset();

const formatSafely = (date: Date, pattern: string) =>
  Number.isNaN(date.getTime()) ? '' : formatPattern(date, pattern);

export function getLocalisedTime(value: DateValue): string | undefined {
  try {
    return formatSafely(toDate(value), FORMAT_KEYS.localTime.patternLib);
  } catch (error) {
    console.error('Error getting localised time: ', error);
    return undefined;
  }
}

/** Returns a date whose local time is the UTC time of `date`. date-fns can only format local times. */
const toLocalFromUtc = (date: Date) =>
  new Date(
    date.getUTCFullYear(),
    date.getUTCMonth(),
    date.getUTCDate(),
    date.getUTCHours(),
    date.getUTCMinutes(),
    date.getUTCSeconds(),
  );

/**
 * A year, and the words or characters that belong to it: " de 2026" in Spanish, "2026年" in Japanese.
 */
const YEAR = /,?\s?(?:de |năm )?\d{4}\s?(?:年|ねん|년|г\.|р\.|ж\.|il\b|m\.|оны|\. gada|\.)?,?/g;

interface DateOptions {
  /** A date-fns pattern such as "p PPPP". */
  dateFormat?: string;
  hideYear?: boolean;
  ignoreTimezone?: boolean;
}

export function getLocalisedDateTime(value: DateValue, options: DateOptions = {}): string {
  const { dateFormat = FORMAT_KEYS.longDateTime.patternLib, hideYear, ignoreTimezone } = options;
  const date = toDate(value);
  const text = formatSafely(ignoreTimezone ? toLocalFromUtc(date) : date, dateFormat);
  return hideYear ? text.replace(YEAR, ' ').replace(/\s+/g, ' ').trim() : text;
}

/**
 * Formats a date without its year, such as "Sun, 22nd Mar". Languages other than English have the order
 * and the words of a long date, such as "Sonntag, 22. März".
 */
export function getDateShort(value: DateValue): string {
  const isEnglish = patternLibLocaleObject?.code.startsWith('en') ?? true;
  return getLocalisedDateTime(value, isEnglish ? { dateFormat: 'E, do MMM' } : { hideYear: true });
}

/** Formats a time and a date, such as "12:05 22/03/2026". In Japanese, the date comes first. */
export function getDateTimeShort(value: DateValue): string {
  const { shortDateTime, shortDateTimeJP } = FORMAT_KEYS;
  const isJapanese = patternLibLocaleObject?.code.startsWith('ja');
  return formatSafely(toDate(value), (isJapanese ? shortDateTimeJP : shortDateTime).patternLib);
}

export const isToday = (value: DateValue) => dayjs(toDate(value)).isSame(dayjs(), DAY);

export const isCurrentTimeBetween = (start: number, end: number, now = Date.now()) =>
  start <= now && now <= end;

export const isBetween = (now: number, start: DateValue, end: DateValue) =>
  isCurrentTimeBetween(toDate(start).getTime(), toDate(end).getTime(), now);
