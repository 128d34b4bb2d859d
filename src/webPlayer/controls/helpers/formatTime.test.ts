/*
 * Checks that `formatTime` drops fractions, keeps the sign, adds hours on request and shows NaN
 * and infinity as zero.
 */
import { expect, test } from 'vitest';
import { formatTime } from './formatTime';

test.each([
  [59.9, false, '0:59'],
  [3725, false, '1:02:05'],
  [-5, false, '-0:05'],
  [5, true, '0:00:05'],
  [Number.NaN, true, '0:00:00'],
  [Number.POSITIVE_INFINITY, false, '0:00'],
])('%d seconds, with hours: %s', (seconds, forceHours, text) =>
  expect(formatTime(seconds, forceHours)).toBe(text),
);
