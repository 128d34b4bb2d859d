import { format as formatPattern } from 'date-fns/format';
import { Platform } from '../platform/Platform';
import { getTokenLibLocale, patternLibLocaleObject } from './dateLocales';
import { dayjs } from './dayjs';
import { DATE_FORMATS, FORMAT_KEYS, getDateFormat, getDurationTimeFormat } from './formats';

export const ONE_MINUTE = 60_000;
export const HALF_HOUR = 30 * ONE_MINUTE;
export const ONE_HOUR = 60 * ONE_MINUTE;
export const DAY = 'day';

/** An instant in milliseconds, a date, or its text. The service may leave it out. */
export type DateValue = number | string | Date | null | undefined;

// `null` alone would make the first of January 1970.
const toDate = (value: DateValue) => new Date(value ?? Number.NaN);

/** English stands in for a language that is not loaded. */
function loadedLocale(locale: string): string {
  // A language alone, such as "pt", means the viewer's region of it.
  const id = getTokenLibLocale(locale === Platform.lang ? Platform.locale() : locale);
  return id in dayjs.Ls ? id : 'en';
}

/**
 * A date and time in words, UTC without an offset. For the time on the viewer's clock the offset is
 * `getTimezoneOffsetAt` the same instant.
 */
export function getDateTimeLong(
  ms: number,
  locale?: string,
  offset = 0,
  format: string = DATE_FORMATS.TIME_DATE_LONG,
): string {
  const date = dayjs.utc(ms - offset);
  if (!date.isValid()) return '';
  return (locale ? date.locale(loadedLocale(locale)) : date).format(format);
}

/** @public For dates in figures, as they are written in a region. */
export const getDate = (ms: number, locale: string, offset = 0) =>
  getDateTimeLong(ms, locale, offset, getDateFormat(locale).formatDate);

/** @public For times in figures, as they are written in a region. */
export const getTime = (ms: number, locale: string, offset = 0) =>
  getDateTimeLong(ms, locale, offset, getDateFormat(locale).formatTime);

/** @public For both in one text. */
export const getDateTime = (ms: number, locale: string, offset = 0) =>
  getDateTimeLong(ms, locale, offset, getDateFormat(locale).formatDateTime);

/** A length of time below a day, such as "01:15". */
export function getDuration(seconds: number, withCharacters = false): string {
  const length = Math.abs(seconds);
  const format = getDurationTimeFormat(length, withCharacters);
  const text = getDateTimeLong(length * 1000, undefined, 0, format);
  return seconds < 0 ? `-${text}` : text;
}

/** The start of a chapter; how long it lies in the title decides whether hours are shown. */
export const getAnnotationFormattedTime = (seconds: number, ms: number) =>
  getDateTimeLong(ms, undefined, 0, getDurationTimeFormat(seconds));

function offsetText(minutes: number): string {
  const length = Math.abs(minutes);
  const [hours, rest] = [Math.floor(length / 60), length % 60].map((part) =>
    String(part).padStart(2, '0'),
  );
  return `${minutes > 0 ? '-' : '+'}${hours}:${rest}`;
}

function deviceTimezone(): string | undefined {
  try {
    const { timeZone } = new Intl.DateTimeFormat().resolvedOptions();
    return timeZone === 'Etc/Unknown' ? undefined : timeZone;
  } catch {
    // Some sets know no time zones; the offset says enough.
    return undefined;
  }
}

/** The set's time zone by name, else by offset. Minutes count from local time to UTC. */
export function getTimezoneOffset(minutes?: number): string {
  if (minutes) return offsetText(minutes);
  return deviceTimezone() || offsetText(new Date().getTimezoneOffset());
}

/**
 * The offset of this moment: another day may lie beyond a change of clocks.
 * @public For times of today.
 */
export const getTimezoneOffsetInMs = (minutes?: number) =>
  ONE_MINUTE * (minutes || new Date().getTimezoneOffset());

export const getTimezoneOffsetAt = (value: DateValue) =>
  ONE_MINUTE * toDate(value).getTimezoneOffset();

const inPattern = (date: Date, pattern: string) =>
  Number.isNaN(date.getTime()) ? '' : formatPattern(date, pattern);

export function getLocalisedTime(value: DateValue): string | undefined {
  try {
    return inPattern(toDate(value), FORMAT_KEYS.localTime.patternLib);
  } catch (error) {
    console.error('Error getting localised time: ', error);
    return undefined;
  }
}

/** A date that reads on this set's clock as the given one does in UTC. */
const asInUtc = (date: Date) =>
  new Date(
    date.getUTCFullYear(),
    date.getUTCMonth(),
    date.getUTCDate(),
    date.getUTCHours(),
    date.getUTCMinutes(),
    date.getUTCSeconds(),
  );

/** A year with what ties it to its date: " de 2026" in Spanish, "2026年" in Japanese. */
const YEAR = /,?\s?(?:de |năm )?\d{4}\s?(?:年|ねん|년|г\.|р\.|ж\.|il\b|m\.|оны|\. gada|\.)?,?/g;

interface DateOptions {
  /** A pattern such as "p PPPP". */
  dateFormat?: string;
  hideYear?: boolean;
  ignoreTimezone?: boolean;
}

export function getLocalisedDateTime(value: DateValue, options: DateOptions = {}): string {
  const { dateFormat = FORMAT_KEYS.longDateTime.patternLib, hideYear, ignoreTimezone } = options;
  const date = toDate(value);
  const text = inPattern(ignoreTimezone ? asInUtc(date) : date, dateFormat);
  return hideYear ? text.replace(YEAR, ' ').replace(/\s+/g, ' ').trim() : text;
}

/** Time and date; Japanese has the date first. */
export function getDateTimeShort(value: DateValue): string {
  const { shortDateTime, shortDateTimeJP } = FORMAT_KEYS;
  const isJapanese = patternLibLocaleObject?.code.startsWith('ja');
  return inPattern(toDate(value), (isJapanese ? shortDateTimeJP : shortDateTime).patternLib);
}

export const isToday = (value: DateValue) => dayjs(toDate(value)).isSame(dayjs(), DAY);

export const isCurrentTimeBetween = (start: number, end: number, now = Date.now()) =>
  start <= now && now <= end;

export const isBetween = (now: number, start: DateValue, end: DateValue) =>
  isCurrentTimeBetween(toDate(start).getTime(), toDate(end).getTime(), now);
