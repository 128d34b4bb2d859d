/*
 * Checks the formatting of dates, times, durations and offsets by both date libraries. The results
 * depend on shared state: the device's time zone, the viewer's locale in `Platform`, and the
 * locale data that `loadLocale` has applied. Each test therefore starts from UTC and US English
 * and changes only what it needs, before it formats anything. Functions based on date-fns use
 * local time, whereas those based on dayjs use UTC minus a passed offset.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { Platform } from '../platform/Platform';
import { formatTimeOfDay } from '../platform/player/controls/times';
import { loadLocale } from './dateLocales';
import {
  getAnnotationFormattedTime,
  getDate,
  getDateShort,
  getDateTime,
  getDateTimeLong,
  getDateTimeShort,
  getDuration,
  getLocalisedDateTime,
  getLocalisedTime,
  getTime,
  getTimezoneOffset,
  getTimezoneOffsetAt,
  isCurrentTimeBetween,
  isToday,
} from './dates';
import { dayjs } from './dayjs';
import { getLocaleTimeFormat } from './formats';

const setTimeZone = (zone: string) => vi.stubEnv('TZ', zone);

// `setLocale` and `loadLocale` are both needed: the first sets the viewer's locale, the second the
// language in which the libraries format.
beforeEach(async () => {
  vi.unstubAllEnvs();
  setTimeZone('UTC');
  Platform.setLocale('en_US');
  await loadLocale('en_US');
});

/**
 * Months count from 0, so 2 is March. Five past midnight and five past noon show whether a format
 * uses 12 or 24 hours.
 */
const midnight = Date.UTC(2026, 2, 1, 0, 5);
const noon = Date.UTC(2026, 2, 22, 12, 5);

describe.each([
  {
    locale: 'en_US',
    times: ['12:05 AM', '12:05 PM'],
    day: 'Sunday, March 1st, 2026',
    short: '12:05 PM 03/22/2026',
    long: 'Sunday, March 22, 2026 12:05 PM',
    compact: '12:05 PM, 03/22/26',
  },
  {
    locale: 'en_GB',
    times: ['00:05', '12:05'],
    day: 'Sunday, 1 March 2026',
    short: '12:05 22/03/2026',
    long: 'Sunday, 22 March 2026 12:05',
    compact: '12:05, 22/03/26',
  },
  {
    locale: 'fr_FR',
    times: ['00:05', '12:05'],
    day: 'dimanche 1 mars 2026',
    short: '12:05 22/03/2026',
    long: 'dimanche 22 mars 2026 12:05',
    compact: '12:05, 22/03/26',
  },
  {
    locale: 'de_DE',
    times: ['00:05', '12:05'],
    day: 'Sonntag, 1. März 2026',
    short: '12:05 22.03.2026',
    long: 'Sonntag, 22. März 2026 12:05',
    compact: '12:05, 22/03/26',
  },
  {
    locale: 'ja_JP',
    times: ['0:05', '12:05'],
    day: '2026年3月1日日曜日',
    short: '2026年3月22日 12:05',
    long: '2026年3月22日 日曜日 12:05',
    compact: '2026年3月22日(日) 12:05',
  },
  {
    locale: 'ar_AE',
    times: ['00:05', '12:05'],
    day: 'الأحد، 1 مارس 2026',
    short: '12:05 22/03/2026',
    long: 'الأحد 22 مارس 2026 12:05',
    compact: '12:05, 22/03/26',
  },
])('in $locale', ({ locale, times, day, short, long, compact }) => {
  test('dates and times have the right format', async () => {
    await loadLocale(locale);
    // Local and UTC functions can be compared with the same expected times here because the time
    // zone is UTC.
    expect([midnight, noon].map(getLocalisedTime)).toEqual(times);
    const inPlayer = (time: number) => formatTimeOfDay(time, getLocaleTimeFormat());
    expect([midnight, noon].map(inPlayer)).toEqual(times);
    expect(getLocalisedDateTime(midnight)).toBe(day);
    expect(getDateTimeShort(noon)).toBe(short);
    expect(getDateTimeLong(noon, locale)).toBe(long);
    expect(getDateTime(noon, locale)).toBe(compact);
  });
});

// "sv_SE" maps to the dayjs id "sv", which counts only if its data is loaded. "tl_PH" has no id
// that both libraries support, so it maps to English straight away.
test.each([
  [
    'a language that is not loaded is replaced by English',
    'sv_SE',
    'Sunday, March 22, 2026 12:05 PM',
  ],
  ['an unsupported language is replaced by English', 'tl_PH', 'Sunday, March 22, 2026 12:05 PM'],
  ["no locale means the viewer's", '', 'domingo, 22 de março de 2026 às 12:05'],
  ["a language alone means the viewer's region", 'pt', 'domingo, 22 de março de 2026 às 12:05'],
])('%s', async (_, locale, text) => {
  // Remove the data of Swedish, which another test may have loaded.
  delete dayjs.Ls.sv;
  Platform.setLocale('pt_BR');
  await loadLocale('pt_BR');
  expect(getDateTimeLong(noon, locale)).toBe(text);
});

test('noon is an afternoon hour in Arabic', async () => {
  await loadLocale('ar');
  const hours = [0, 11, 12, 13].map((hour) => Date.UTC(2026, 2, 1, hour));
  // The hour stays 12 at noon, and only the marker changes: `correctNoon` asks the Arabic data for
  // the marker of hour 13 instead of 12.
  const texts = hours.map((hour) => getDateTimeLong(hour, 'ar', 0, 'h A'));
  expect(texts).toEqual(['12 ص', '11 ص', '12 م', '1 م']);
});

describe('when the clocks change', () => {
  // On this day, clocks in Berlin change from 02:00 to 03:00, at 01:00 UTC.
  const before = Date.UTC(2026, 2, 29, 0, 59);
  const after = Date.UTC(2026, 2, 29, 1, 0);

  test('both date libraries format local times correctly', () => {
    setTimeZone('Europe/Berlin');
    expect([before, after].map(getLocalisedTime)).toEqual(['1:59 AM', '3:00 AM']);
    // Each time needs its own offset. At 01:00 UTC it is -120 minutes, which gives 03:00. The
    // offset of one minute earlier, -60, would give 02:00, which doesn't exist on this day.
    const wall = (ms: number) => getTime(ms, 'de_DE', getTimezoneOffsetAt(ms));
    expect([before, after].map(wall)).toEqual(['01:59', '03:00']);
  });

  // A date without a time is parsed as midnight in UTC, which is still 28 March in Los Angeles. In
  // Beirut, the clocks skip local midnight on this day, so the rebuilt date starts at 01:00, still
  // on the 29th.
  test.each(['Europe/Berlin', 'Asia/Beirut', 'America/Los_Angeles', 'Pacific/Auckland'])(
    'a date of the service is the same day in %s',
    (zone) => {
      setTimeZone(zone);
      const day = getLocalisedDateTime('2026-03-29', { ignoreTimezone: true });
      expect(day).toBe('Sunday, March 29th, 2026');
    },
  );
});

test('the year can be left out', () => {
  const withoutYear = (dateFormat?: string) =>
    getLocalisedDateTime('1453-04-29', { hideYear: true, dateFormat });
  expect(withoutYear()).toBe('Friday, April 29th');
  expect(withoutYear('p PPPP')).toBe('12:00 AM Friday, April 29th');
  // The comma after the year is removed too: "1453, April 29" becomes "April 29" once the
  // remaining spaces are trimmed.
  expect(withoutYear('y, MMMM d')).toBe('April 29');
});

test.each([
  ['de_DE', 'Sonntag, 22. März'],
  ['fr_FR', 'dimanche 22 mars'],
  ['es_ES', 'domingo, 22 de marzo'],
  ['ja_JP', '3月22日日曜日'],
  ['ar_AE', 'الأحد، 22 مارس'],
  ['ru_RU', 'воскресенье, 22 марта'],
])('the year is removed completely from a date in %s', async (locale, text) => {
  await loadLocale(locale);
  // Created from local parts, because both functions format in local time.
  const day = new Date(2026, 2, 22);
  expect(getLocalisedDateTime(day, { hideYear: true })).toBe(text);
  expect(getDateShort(day)).toBe(text);
});

// English uses one fixed pattern, so the day comes before the month even in the US.
test.each(['en_US', 'en_GB'])('a short date in %s has abbreviated words', async (locale) => {
  await loadLocale(locale);
  expect(getDateShort(new Date(2026, 2, 22))).toBe('Sun, 22nd Mar');
});

test.each([undefined, null, '', 'soon', Number.NaN])(
  '%o is formatted as an empty text',
  (value) => {
    // date-fns throws an error for an invalid date, so the functions have to detect it first. With
    // `ignoreTimezone`, the date is rebuilt from parts that are NaN, and so stays invalid.
    expect([
      getLocalisedTime(value),
      getLocalisedDateTime(value, { ignoreTimezone: true }),
      getDateTimeShort(value),
      getDate(Number.NaN, 'en_US'),
    ]).toEqual(['', '', '', '']);
    expect(isToday(value)).toBe(false);
  },
);

// A duration is formatted as a time of day, so whole days are lost: 90,000 seconds are 25 hours
// and become "01:00:00". The minus sign is added separately, after formatting the absolute value.
test.each([
  [75, '01:15', '01m 15s'],
  [-75, '-01:15', '-01m 15s'],
  [3725, '01:02:05', '01h 02m 05s'],
  [90_000, '01:00:00', '01h 00m 00s'],
])('%i seconds are formatted as %s', (seconds, plain, withCharacters) => {
  expect([getDuration(seconds), getDuration(seconds, true)]).toEqual([plain, withCharacters]);
});

test('the start of a chapter contains hours from the first hour on', () => {
  // The seconds choose the format, and the milliseconds supply the digits.
  const texts = [3599, 3600].map((start) => getAnnotationFormattedTime(start, start * 1000));
  expect(texts).toEqual(['59:59', '01:00:00']);
});

// An offset of 0 counts as not passed. Positive minutes lie west of UTC: 210 is 3 hours and 30
// minutes, hence "-03:30".
test.each([
  ['the name of the time zone', 'Asia/Tokyo', undefined, 'Asia/Tokyo'],
  ['the name of the time zone for an offset of 0', 'Asia/Tokyo', 0, 'Asia/Tokyo'],
  ['an offset east of UTC', 'UTC', -330, '+05:30'],
  ['an offset west of UTC', 'UTC', 210, '-03:30'],
])('`getTimezoneOffset` returns %s', (_, zone, minutes, text) => {
  setTimeZone(zone);
  expect(getTimezoneOffset(minutes)).toBe(text);
});

test('`getTimezoneOffset` returns the offset if the device has no name for its time zone', () => {
  setTimeZone('Asia/Kolkata');
  // Keeps the real options and replaces only the name, so the result must come from the offset of
  // Kolkata, -330 minutes.
  const options = { ...new Intl.DateTimeFormat().resolvedOptions(), timeZone: 'Etc/Unknown' };
  vi.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue(options);
  expect(getTimezoneOffset()).toBe('+05:30');
});

test('today ends at midnight in local time, and a programme includes its first and last moment', () => {
  setTimeZone('America/New_York');
  // 03:00 UTC on 2 March is 22:00 on 1 March in New York, five hours behind. The local day
  // therefore runs from 05:00 UTC on 1 March until just before 05:00 UTC on 2 March.
  vi.useFakeTimers({ now: Date.UTC(2026, 2, 2, 3) });
  const days = ['2026-03-01T04:59Z', '2026-03-01T05:00Z', '2026-03-02T04:59Z', '2026-03-02T05:00Z'];
  expect(days.map(isToday)).toEqual([false, true, true, false]);
  vi.useRealTimers();
  expect([9, 10, 20, 21].map((now) => isCurrentTimeBetween(10, 20, now))).toEqual([
    false,
    true,
    true,
    false,
  ]);
});
