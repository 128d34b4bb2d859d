/*
 * Checks the widths, positions and limits of the guide against a clock that stands still at 10:10
 * UTC. Pixels are divided by the width of a slot, so the expected numbers are half hours and don't
 * depend on the size of the screen.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ONE_HOUR, ONE_MINUTE } from '../../../localisation/dates';
import { EPG_TIMESLOT_WIDTH } from './layout';
import {
  getCardWidth,
  getLiveIndicatorPosition,
  getVisibleTimeRange,
  isProgrammePlayable,
  showNextArrow,
  showPreviousArrow,
} from './timeModel';

const at = (time: string) => Date.parse(`2026-05-13T${time}:00Z`);
const window = (from: string, to: string) =>
  getVisibleTimeRange({ fromTs: at(from), toTs: at(to) });
const DAY = 24 * ONE_HOUR;

beforeEach(() => {
  vi.useFakeTimers({ now: at('10:10') });
  // Vitest runs the returned function after each test, which brings back the real clock.
  return () => vi.useRealTimers();
});

test.each([
  ['inside', '10:30', '11:00', 1],
  ['that began before', '08:00', '10:30', 1],
  ['longer than the window', '08:00', '14:00', 4],
])('a programme %s is as wide as its visible part', (_, start, end, slots) => {
  // getCardWidth leaves out the last millisecond, so a half hour is slightly less than one slot.
  // Four decimal places tolerate that.
  const width = getCardWidth(at(start), at(end), window('10:00', '12:00'));
  expect(width / EPG_TIMESLOT_WIDTH).toBeCloseTo(slots, 4);
});

test.each([
  ['10:00', '12:00', 10 / 30],
  ['09:00', '11:00', 70 / 30],
  ['12:00', '14:00', undefined],
  ['08:00', '10:00', undefined],
])('between %s and %s, the line is displayed at ten past ten', (from, to, slots) => {
  const position = getLiveIndicatorPosition(window(from, to));
  // The && passes undefined through on both sides, for windows that don't contain 10:10.
  expect(position && position / EPG_TIMESLOT_WIDTH).toEqual(slots && expect.closeTo(slots));
});

test('the guide covers the past day and the next week, and programmes of the past day can be played', () => {
  const now = Date.now();
  const reach = (check: (time: number) => boolean, ...times: number[]) =>
    times.map((time) => check(now + time));
  expect(reach(showPreviousArrow, -DAY, -DAY - 1)).toEqual([true, false]);
  expect(reach(showNextArrow, 7 * DAY, 7 * DAY + 1)).toEqual([true, false]);
  // Both ends of the playable day count: exactly a day ago and now are accepted, a millisecond
  // earlier or a minute later is not.
  expect(reach(isProgrammePlayable, -DAY - 1, -DAY, 0, ONE_MINUTE)).toEqual([
    false,
    true,
    true,
    false,
  ]);
});
