/*
 * Drives the shared timer with a fake clock and counts the calls that each subscriber gets.
 */
import { expect, test, vi } from 'vitest';
import { everySecond } from './everySecond';

test('all callers share one timer, which stops when the last one unsubscribes', () => {
  vi.useFakeTimers();
  const checks = [vi.fn(), vi.fn()];
  const [first, second] = checks.map(everySecond);
  expect(vi.getTimerCount()).toBe(1);
  vi.advanceTimersByTime(1000);
  // Unsubscribed after one tick, the first check stays at 1 call while the second reaches 2.
  first?.();
  vi.advanceTimersByTime(1000);
  expect(checks.map(({ mock }) => mock.calls.length)).toEqual([1, 2]);
  second?.();
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});
