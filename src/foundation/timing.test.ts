import { afterEach, expect, test, vi } from 'vitest';
import { startDelay } from './timing';

afterEach(() => {
  vi.useRealTimers();
});

const HOUR = 3_600_000;

test.each([
  ['not before its end', { date: 999, time: 999 }, false],
  ['when the date says so after a night in standby', { date: 8 * HOUR, time: 5 }, true],
  [
    'when the monotonic clock says so, even if the date was set back a little',
    { date: 10, time: 1000 },
    true,
  ],
  ['if the date was set back to a time before its start', { date: -HOUR, time: 5 }, true],
])('a delay is over %s', (_, { date, time }, isOver) => {
  vi.useFakeTimers();
  const start = Date.now();
  const isDelayOver = startDelay(1000);
  vi.advanceTimersByTime(time);
  vi.setSystemTime(start + date);
  expect(isDelayOver()).toBe(isOver);
});
