import { afterEach, expect, test, vi } from 'vitest';
import { createLiveCheck, createReturnRule } from './liveEdge';

const MAX_DELAY = 18;

afterEach(() => void vi.useRealTimers());

/** Creates a step: the position of the viewer and the known end of the stream, in seconds. */
const at = (position: number, end: number, { isSeeking = false, isPaused = false } = {}) => ({
  end,
  isNearEnd: !isPaused && end - position <= MAX_DELAY,
  isSeeking,
});
const seekTo = (position: number, end: number) => at(position, end, { isSeeking: true });
const pauseAt = (position: number, end: number) => at(position, end, { isPaused: true });

test.each<[string, ReturnType<typeof at>[], boolean]>([
  ['begins to watch live', [at(100, 110)], true],
  ['watches with a delay', [at(70, 110), at(70.25, 110.25)], false],
  ['has caught up with the live stream', [at(70, 110), at(100, 110.25)], true],
  ['watches live while no playlists arrive', [at(100, 110), at(110, 110)], true],
  ['has a delay while no playlists arrive', [at(70, 110), at(92, 110), at(110, 110)], false],
  ['has jumped to the live edge', [at(70, 110), seekTo(110, 110)], true],
  ['has jumped back from the live edge', [at(100, 110), seekTo(70, 110)], false],
])('a viewer who %s', (_, steps, isLive) => {
  const checkLive = createLiveCheck();
  expect(steps.map(checkLive).at(-1)).toBe(isLive);
});

test('a viewer who has paused keeps the delay, even if no playlists arrive afterwards', () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const checkLive = createLiveCheck();
  checkLive(at(100, 110));
  checkLive(pauseAt(100, 110));
  vi.advanceTimersByTime(40_000);
  expect([at(100, 116), at(100.25, 116)].map(checkLive)).toEqual([false, false]);
});

test('the player returns to the live edge after a long interruption, but not again soon after that', () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const shouldReturn = createReturnRule();
  const interrupt = (seconds: number) => {
    const startTime = performance.now();
    vi.advanceTimersByTime(seconds * 1000);
    return shouldReturn(startTime);
  };
  expect([5, 30, 30, 90, 30].map(interrupt)).toEqual([false, true, false, true, false]);
  vi.advanceTimersByTime(5 * 60_000);
  expect(interrupt(30)).toBe(true);
});
