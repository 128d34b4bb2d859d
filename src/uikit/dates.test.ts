/*
 * Checks how durations are split and written, and which date pattern is chosen for a language.
 */
import { expect, test } from 'vitest';
import {
  formatDuration,
  getDateTime,
  getDateWithDay,
  getDays,
  getShortDate,
  getShortDateTime,
} from './dates';

const units = { hours: 'h', minutes: 'm', seconds: 's' };

// The last case is 25 hours: hours wrap at 24, so the full day is dropped and 1 remains. The
// second case shows that milliseconds are rounded down.
test.each<[string, ...Parameters<typeof formatDuration>]>([
  ['01:02:05', 3725],
  ['01:02:05', 3_725_999, true],
  ['01:05', 65],
  ['1h 2m', 3725, false, false, units],
  ['1h 2m 5s', 3725, false, true, units],
  ['0m', 59, false, false, units],
  ['01:00:00', 90_000],
])('a duration is formatted as %s', (written, ...given) => {
  expect(formatDuration(...given)).toBe(written);
});

test('the number of days in a duration', () => expect(getDays(90_000)).toBe(1));

const formatter = () => ({ format: (pattern: string) => pattern });

test.each([
  [getDateTime, 'JA_jp', 'LT - MMM Do', 'LT dddd, MMMM Do'],
  [getShortDateTime, 'ja', 'LL LT', 'LT L'],
  [getShortDate, 'ja_JP', 'LL', 'L'],
  [getDateWithDay, 'tr_TR', 'DD MMMM dddd', 'dddd Do MMMM YYYY'],
])('%o formats dates for the language %s', (write, locale, own, usual) => {
  expect(write(0, locale, formatter)).toBe(own);
  expect(write(0, 'de_DE', formatter)).toBe(usual);
});
