import { expect, test } from 'vitest';
import { formatDuration, formatTimeOfDay } from './times';

test.each([
  [0, '0:00'],
  [9.9, '0:09'],
  [245, '4:05'],
  [3600, '1:00:00'],
  [36_723, '10:12:03'],
  [-0.5, '0:00'],
])('%d seconds are displayed as %s', (seconds, text) => expect(formatDuration(seconds)).toBe(text));

test.each([
  ['h:mm a', '8:05 PM'],
  ['HH:mm', '20:05'],
  [undefined, '8:05 PM'],
])('the pattern %s results in %s', (format, text) =>
  expect(formatTimeOfDay(new Date(2026, 4, 1, 20, 5).getTime(), format)).toBe(text),
);

test.each([undefined, Number.NaN])('the time %d results in an empty text', (time) =>
  expect(formatTimeOfDay(time)).toBe(''),
);
