import { afterEach, expect, test, vi } from 'vitest';
import { getFormatedStartDate, getScheduleBucketSubSection } from './schedule';

afterEach(() => void vi.useRealTimers());

const at = (day: number, hour = 12) => new Date(2026, 2, day, hour).getTime();

test.each([
  ['the Monday of this week', at(2, 0), 'liveThisWeek'],
  ['the Sunday evening of this week', at(8, 23), 'liveThisWeek'],
  ['the next Monday', at(9, 0), 'nextWeek'],
  ['the week after next', at(18), 'later'],
  ['last week', at(1), 'later'],
])('the heading for %s', (_, time, heading) => {
  vi.useFakeTimers({ now: at(4) });
  expect(getScheduleBucketSubSection(time)).toBe(heading);
});

test('the headings follow the clock while the client runs', () => {
  vi.useFakeTimers({ now: at(4) });
  expect(getScheduleBucketSubSection(at(11))).toBe('nextWeek');
  vi.setSystemTime(at(11));
  expect(getScheduleBucketSubSection(at(11))).toBe('liveThisWeek');
});

test.each([
  ['en_US', 'Wednesday March 4th'],
  ['en_GB', 'Wednesday 4th March'],
])('the heading of a schedule row is its date, in the format of %s', (locale, title) => {
  expect(getFormatedStartDate(locale, at(4))).toBe(title);
});
