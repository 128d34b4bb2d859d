/*
 * Checks how breaks are subtracted from stream times, and which receiver breaks are converted.
 */
import { expect, test } from 'vitest';
import { chromecastBreaksToBreaks, getContentRangeFromStreamRange } from './breaks';

const breakAt = (startTime: number, duration: number) => ({
  startTime,
  duration,
  isWatched: false,
});

// A time inside a break maps to the break's start. In the second row, the end 100 lies in the
// break from 90 to 120, so it becomes 90 minus the earlier 20 seconds, 70.
test.each([
  ['no break', [], [20, 100]],
  ['a break inside it, and one beyond its end', [breakAt(30, 20), breakAt(90, 30)], [20, 70]],
  ['a break before it', [breakAt(0, 10)], [10, 90]],
  ['a break that has begun before it', [breakAt(10, 20)], [10, 80]],
])('a range with %s', (_, breaks, [start, end]) =>
  expect(getContentRangeFromStreamRange({ start: 20, end: 100 }, breaks)).toEqual({ start, end }),
);

test('breaks of a Chromecast receiver are left out until their duration is known', () => {
  const known = { position: 10, duration: 5, isWatched: true };
  const breaks = [{ position: 0, duration: 0, isWatched: false }, known];
  expect(chromecastBreaksToBreaks(breaks)).toEqual([
    { startTime: 10, duration: 5, isWatched: true },
  ]);
});
