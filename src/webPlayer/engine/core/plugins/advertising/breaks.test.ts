/*
 * Checks the pure time calculations for breaks: the conversion between film and stream times, and
 * the lookup of the current advertisement.
 */
import { expect, test } from 'vitest';
import {
  cuePointsToBreaks,
  findAdvert,
  getContentTimeFromStreamTime,
  getStreamTimeFromContentTime,
} from './breaks';

/**
 * The later break comes first, so the conversion to stream time has to sort them.
 */
const breaks = cuePointsToBreaks([
  { start: 50, end: 60, played: false },
  { start: 10, end: 30, played: true },
]);

// Second 30 becomes 50 after the first break, which isn't past the start of the second. Second 31
// becomes 51, so 10 more are added.
test.each([
  [10, 10],
  [20, 40],
  [30, 50],
  [31, 61],
])('second %i of the film is second %i of the stream, and back', (content, stream) => {
  expect(getStreamTimeFromContentTime(content, breaks)).toBe(stream);
  expect(getContentTimeFromStreamTime(stream, breaks)).toBe(content);
});

test('the time of the film does not advance during a break', () => {
  expect([10, 15, 30].map((time) => getContentTimeFromStreamTime(time, breaks))).toEqual([
    10, 10, 10,
  ]);
});

const schedule = [
  { start: 10, adverts: [{ duration: 20 }, { duration: 30, skippableAfter: 5 }, { duration: 6 }] },
];

// At 32.4, 2.4 seconds of the second advertisement have passed, and the remaining 2.6 round up to
// 3. The end, 66, is exclusive.
test.each([
  ['before the break', 9.9, undefined],
  ['in an advertisement that cannot be skipped', 10, [0, 0, undefined]],
  ['before the next advertisement can be skipped', 32.4, [1, 2.4, 3]],
  ['when the next advertisement can be skipped', 40, [1, 10, 0]],
  ['after the break', 66, undefined],
])('the status of the advertisement %s', (_, time, expected) => {
  const status = findAdvert(time, schedule)?.status;
  expect(
    status && [
      status.breakClipIndex,
      Number(status.currentBreakClipTime.toFixed(3)),
      status.whenSkippable,
    ],
  ).toEqual(expected);
});
