/*
 * Checks the time arithmetic of the guide with fixed numbers, independent of the current time.
 * `at` and `hours` turn hours since 1970 into milliseconds, and `ranges` is the displayed range
 * that the windows and shares are computed from.
 */
import { expect, test } from 'vitest';
import {
  calculateProgrammePercentage,
  EPG_SIZES,
  getFutureTimeRange,
  getNearestHalfHour,
  getPastTimeRange,
  getSizeSpecifications,
  ONE_HOUR,
} from './guideTime';

const { BIG, MEDIUM, SMALL, MEDIUM_PLUS } = EPG_SIZES;
const at = (hour: number) => hour * ONE_HOUR;
const hours = (from: number, to: number) => ({ fromTs: at(from), toTs: at(to) });
const ranges = { current: hours(10, 13) };

test('a time is rounded down to the last half hour', () => {
  const late = new Date('2026-01-01T10:44:59.999Z');
  expect(new Date(getNearestHalfHour(late))).toEqual(new Date('2026-01-01T10:30:00Z'));
});

// The breakpoints are exclusive: 1024 itself still gets `MEDIUM`, and 860 gets `SMALL`.
test.each([
  [1025, BIG],
  [1024, MEDIUM],
  [861, MEDIUM],
  [860, SMALL],
])('a screen with a width of %i has a guide that fits', (width, size) => {
  expect(getSizeSpecifications(width)).toBe(size);
});

// A width of 1920 selects `BIG`, whose 6 half hours make windows of 3 hours; `MEDIUM_PLUS` has 4,
// hence 13 to 15. An anchor start of 0 is falsy, so the displayed range is used instead.
test.each([
  ['before the displayed one', getPastTimeRange(ranges, 0, 1920), hours(7, 10)],
  [
    'before the displayed one, moved by an hour',
    getPastTimeRange(ranges, at(1), 1920),
    hours(8, 11),
  ],
  ['before an anchor', getPastTimeRange(ranges, 0, 1920, hours(6, 9)), hours(3, 6)],
  [
    'before the displayed one if the anchor starts at 0',
    getPastTimeRange(ranges, 0, 1920, hours(0, 3)),
    hours(7, 10),
  ],
  ['after the displayed one', getFutureTimeRange(ranges, 1920), hours(13, 16)],
  ['after an anchor', getFutureTimeRange(ranges, 1920, hours(6, 9)), hours(9, 12)],
  ['of a given size', getFutureTimeRange(ranges, 1920, undefined, MEDIUM_PLUS), hours(13, 15)],
])('the time range %s', (_, window, expected) => expect(window).toEqual(expected));

// The range from 10 to 13 lasts 3 hours. From 9 to 11.5, only the 1.5 hours after 10 count, which
// is 50 percent; from 12.25 to 14, it is 0.75 hours, or 25 percent.
test.each([
  ['is within the time range', { endsAndStartsInTimeRange: true }, 11, 12.5, 50],
  ['begins earlier', { differenceInPast: true }, 9, 11.5, 50],
  ['ends later', { differenceInFuture: true }, 12.25, 14, 25],
  ['begins earlier and ends later', { fillsEntireTimeRange: true }, 9, 14, 100],
  ['is outside the time range', {}, 1, 2, 0],
])('a programme that %s takes its share of the time range', (_, placement, start, end, share) => {
  // Pass the start as a string and the end as a number: the service sends strings, and real-time
  // messages contain numbers.
  const programme = { startDate: new Date(at(start)).toISOString(), endDate: at(end) };
  expect(calculateProgrammePercentage(1920, placement, programme, ranges.current)).toBe(share);
});
