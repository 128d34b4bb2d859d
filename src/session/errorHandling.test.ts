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
  ['no press', [], 0, false, false],
  ['a press 900 ms after the first', [0], 900, true, false],
  ['a press 1,100 ms after the first', [0], 1100, false, false],
  ['a press soon after one that was ignored', [0, 900], 200, false, false],
  ['the third press within ten seconds', [0, 4000, 4000], 1999, false, true],
  ['the third press after ten seconds', [0, 4000, 4000], 2000, false, false],
  ['four presses, of which the last three count', [0, 9000, 4000, 4000], 0, false, true],
])('%s', (_, pauses, wait, isBlocked, hasDefaultButton) => {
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
