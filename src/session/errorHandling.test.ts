import { beforeEach, expect, test, vi } from 'vitest';
import { ErrorHandlingService } from './errorHandling';

beforeEach(() => void vi.useFakeTimers());

/** Presses a button after each of these pauses, in milliseconds. */
function pressAfter(...pauses: number[]) {
  const logout = vi.fn(async () => {});
  const throttle = new ErrorHandlingService({ logout });
  for (const pause of pauses) {
    vi.advanceTimersByTime(pause);
    throttle.logError();
  }
  return { throttle, logout };
}

test.each([
  ['before the first press', [], 0, false, false],
  ['900 ms after a press', [0], 900, true, false],
  ['1,100 ms after a press', [0], 1100, false, false],
  ['shortly after a press that was ignored', [0, 900], 200, false, false],
  [
    'after three presses, less than ten seconds after the first',
    [0, 4000, 4000],
    1999,
    false,
    true,
  ],
  ['after three presses, ten seconds after the first', [0, 4000, 4000], 2000, false, false],
  ['after four presses, of which the last three count', [0, 9000, 4000, 4000], 0, false, true],
])('the state of the buttons %s', (_, pauses, wait, isBlocked, hasDefaultButton) => {
  const { throttle } = pressAfter(...pauses);
  vi.advanceTimersByTime(wait);
  expect(throttle.shouldBlockButton).toBe(isBlocked);
  expect(throttle.shouldShowDefaultButton).toBe(hasDefaultButton);
});

test('a reset starts a new count', () => {
  const { throttle } = pressAfter(0, 100, 100);
  throttle.reset();
  throttle.logError();
  expect(throttle.timeStamps).toHaveLength(1);
  expect(throttle.shouldShowDefaultButton).toBe(false);
});

test('the fallback resets the errors and signs out', async () => {
  const { throttle, logout } = pressAfter(0);
  throttle.increment();
  expect(throttle.count).toBe(1);
  await throttle.fallback();
  expect([throttle.count, throttle.timeStamps.length]).toEqual([0, 0]);
  expect(logout).toHaveBeenCalledOnce();
});
