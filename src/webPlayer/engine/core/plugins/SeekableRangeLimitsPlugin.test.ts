/*
 * Checks how `limitRange` narrows a seekable range of 100 to 200 for different programmes, with
 * the viewer at second 150 each time.
 */
import { expect, test } from 'vitest';
import { limitRange } from './SeekableRangeLimitsPlugin';

// A start of 201 gives min(201, 150) = 150. An end of 150 counts as over, because 150 >= 150, so
// the range extends to 200.
test.each([
  ['a programme within the range', { start: 120, end: 180 }, { start: 120, end: 180 }],
  ['a programme that began before the range', { start: 20, end: 180 }, { start: 100, end: 180 }],
  ['a programme that has not ended', { start: 120, end: 900 }, { start: 120, end: 200 }],
  ['a programme without an end', { start: 120 }, { start: 120, end: 200 }],
  ['a programme that ended before the range', { start: 0, end: 90 }, { start: 100, end: 200 }],
  ['a programme that has only just begun', { start: 201, end: 900 }, { start: 150, end: 200 }],
  [
    'a programme that the viewer has watched to its end',
    { start: 120, end: 150 },
    { start: 120, end: 200 },
  ],
])('the seekable range for %s', (_, limits, expected) => {
  expect(limitRange({ start: 100, end: 200 }, limits, 150)).toEqual(expected);
});
