import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createRequestLimiter } from './requestLimiter';

const SECOND = 1000;

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

test('an engine sends fewer and fewer requests while its server fails, and continues by itself', async () => {
  const { whenAvailable, noteFailedRequest, reset } = createRequestLimiter();
  let isUp = false;
  let requests = 0;
  const sendEachSecond = async () => {
    await whenAvailable();
    requests += 1;
    if (isUp) reset();
    else noteFailedRequest(503);
    setTimeout(sendEachSecond, SECOND);
  };
  const countRequests = async (seconds: number) => {
    const before = requests;
    await vi.advanceTimersByTimeAsync(seconds * SECOND);
    return requests - before;
  };
  sendEachSecond();
  expect(await countRequests(10)).toBeGreaterThan(8);
  expect(await countRequests(30)).toBeLessThan(20);
  await countRequests(60);
  const lateRequests = await countRequests(60);
  expect(lateRequests).toBeLessThan(9);
  expect(lateRequests).toBeGreaterThan(3);
  isUp = true;
  expect(await countRequests(32)).toBeGreaterThan(18);
});
