import { afterEach, expect, test, vi } from 'vitest';
import { startDelay } from './timing';

afterEach(() => {
  vi.useRealTimers();
});

const HOUR = 3_600_000;

test.each([
  ['is not over before its end', { date: 999, time: 999 }, false],
  [
    'is over after a night in standby, although the monotonic clock has stood still',
    { date: 8 * HOUR, time: 5 },
    true,
  ],
  [
    'is over when its time has passed, even if the date was set back a little',
    { date: 10, time: 1000 },
    true,
  ],
  ['is over if the date was set back to a time before its start', { date: -HOUR, time: 5 }, true],
])('a delay %s', (_, { date, time }, isOver) => {
  vi.useFakeTimers();
  const start = Date.now();
  const isDelayOver = startDelay(1000);
  vi.advanceTimersByTime(time);
  vi.setSystemTime(start + date);
  expect(isDelayOver()).toBe(isOver);
});
