import type { DateFormatter } from '../cardkit/guideTime';

const toSeconds = (value: number, isInMs: boolean) => Math.floor(isInMs ? value / 1000 : value);

// Durations are in seconds, or in milliseconds if `isInMs` is true.

export const getDays = (value: number, isInMs = false): number =>
  Math.floor(toSeconds(value, isInMs) / 86_400);

export const getHours = (value: number, isInMs = false): number =>
  Math.floor(toSeconds(value, isInMs) / 3600) % 24;

export const getMinutes = (value: number, isInMs = false): number =>
  Math.floor(toSeconds(value, isInMs) / 60) % 60;

export const getSeconds = (value: number, isInMs = false): number => toSeconds(value, isInMs) % 60;

interface UnitLabels {
  hours: string;
  minutes: string;
  seconds: string;
}

/** Formats a duration of less than a day as "01:02:05", or as "1h 2m 5s" if labels are passed. */
export function formatDuration(
  value: number,
  isInMs = false,
  hasSeconds = true,
  labels?: UnitLabels,
): string {
  const hours = getHours(value, isInMs);
  const minutes = getMinutes(value, isInMs);
  const seconds = getSeconds(value, isInMs);
  if (!labels) {
    const parts = hours ? [hours, minutes, seconds] : [minutes, seconds];
    return parts.map((part) => String(part).padStart(2, '0')).join(':');
  }
  return [
    hours && `${hours}${labels.hours}`,
    `${minutes}${labels.minutes}`,
    hasSeconds && `${seconds}${labels.seconds}`,
  ]
    .filter(Boolean)
    .join(' ');
}

type Time = Parameters<DateFormatter>[0];

const isJapanese = (locale: string) => ['ja', 'ja_jp'].includes(locale.toLowerCase());

/**
 * Returns a function that formats a date or a time. It uses the first pattern for Japanese, and the
 * second one for all other languages.
 */
const createDateFormat =
  (japanese: string, other: string) => (time: Time, locale: string, formatter: DateFormatter) =>
    formatter(time).format(isJapanese(locale) ? japanese : other);

export const getTime = (time: Time, formatter: DateFormatter) => formatter(time).format('LT');
export const getDate = (time: Time, formatter: DateFormatter) => formatter(time).format('LL');
export const getDateTime = createDateFormat('LT - MMM Do', 'LT dddd, MMMM Do');
export const getShortDateTime = createDateFormat('LL LT', 'LT L');
export const getShortDate = createDateFormat('LL', 'L');

const patternsWithDay = new Map([
  ['tr_TR', 'DD MMMM dddd'],
  ['ja_JP', 'LL (dddd)'],
  ['en_US', 'dddd MMMM Do YYYY'],
]);

export const getDateWithDay = (time: Time, locale: string, formatter: DateFormatter) =>
  formatter(time).format(patternsWithDay.get(locale) ?? 'dddd Do MMMM YYYY');
