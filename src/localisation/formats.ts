import { enUS } from 'date-fns/locale/en-US';
import { patternLibLocaleObject } from './dateLocales';

/** The date formats of different regions, as tokens for dayjs. */
export const DATE_FORMATS = {
  scheduleTitleFormat: {
    default: 'dddd Do MMMM',
    en_US: 'dddd MMMM Do',
    tr_TR: 'DD MMMM dddd',
  } as Record<string, string> & { default: string },

  US_DATE: 'MM/DD/YYYY',
  EU_DATE: 'DD/MM/YYYY',
  RU_DATE: 'DD.MM.YYYY',
  JP_DATE: 'LL',

  US_TIME: 'h:mm A',
  EU_TIME: 'HH:mm',
  RU_TIME: 'HH:mm',
  JP_TIME: 'LT',

  US_TIME_DATE: 'h:mm A, MM/DD/YY',
  EU_TIME_DATE: 'HH:mm, DD/MM/YY',
  RU_TIME_DATE: 'HH:mm, DD.MM.YY',
  JP_TIME_DATE: 'llll',

  TIME_DATE_LONG: 'LLLL',
} as const;

export const TIME_FORMATS = {
  default: 'HH:mm:ss',
  withCharacters: 'HH[h] mm[m] ss[s]',
} as const;

/** Formats for both date libraries: tokens for dayjs, and patterns for date-fns. */
export const FORMAT_KEYS = {
  localTime: { tokenLib: 'LT', patternLib: 'p' },
  shortDateTime: { tokenLib: 'LT L', patternLib: 'p P' },
  shortDateTimeJP: { tokenLib: 'LLL', patternLib: 'PPP p' },
  longDateTime: { tokenLib: 'dddd LL', patternLib: 'PPPP' },
  upcomingEvent: { tokenLib: 'LT dddd, LL', patternLib: 'p PPPP' },
} as const;

const regions = ['US', 'RU', 'JP'] as const;

export function getDateFormat(locale: string) {
  const region = regions.find((name) => locale.includes(name)) ?? 'EU';
  return {
    formatDateTime: DATE_FORMATS[`${region}_TIME_DATE`],
    formatDate: DATE_FORMATS[`${region}_DATE`],
    formatTime: DATE_FORMATS[`${region}_TIME`],
  };
}

/**
 * Returns the format of a time in the current locale, such as "h:mm a". Used for the player, which
 * doesn't support "p", the short form of date-fns.
 */
export const getLocaleTimeFormat = (): string =>
  (patternLibLocaleObject ?? enUS).formatLong.time({ width: 'short' });

/** Removes the hours from a format: "HH:mm:ss" becomes "mm:ss". */
export function stripHour(format: string): string {
  const separator = format.trim().match(/[:|\s]/)?.[0];
  if (!separator) return format;
  const parts = format.split(separator);
  return parts.filter((part) => !/h/i.test(part)).join(separator);
}

export function getDurationTimeFormat(seconds: number, withCharacters = false): string {
  const format = withCharacters ? TIME_FORMATS.withCharacters : TIME_FORMATS.default;
  return seconds < 3600 ? stripHour(format) : format;
}
