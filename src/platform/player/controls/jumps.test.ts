import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createListeners } from '../../listeners';
import type { Playback } from '../Playback';
import { createJumps } from './jumps';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Creates the functions that seek through a fake video of one hour. `seeks` lists the positions that
 * they pass to the player.
 */
function createJumpsAt(start: number, isLive = false) {
  const seeks: number[] = [];
  const playback = {
    state: () => ({ isReady: true, hasEnd: !isLive }),
    position: () => seeks.at(-1) ?? start,
    range: () => ({ start: 0, end: 3600 }),
    onProgress: createListeners<void>().add,
    seekTo: (position: number) => void seeks.push(position),
  } as unknown as Playback;
  const jumps = createJumps(playback);
  const hold = (seconds: number, repeats: number) => {
    jumps.jump(seconds);
    for (let i = 0; i < repeats; i++) jumps.jump(seconds, true);
  };
  return { ...jumps, hold, seeks };
}

test('the video follows the first press immediately, and the last one after a delay', () => {
  const { jump, position, seeks } = createJumpsAt(100);
  jump(10);
  vi.advanceTimersByTime(20);
  expect(seeks).toEqual([110]);
  jump(10);
  jump(10);
  jump(-10);
  vi.advanceTimersByTime(20);
  expect(position()).toBe(120);
  expect(seeks).toEqual([110]);
  vi.runAllTimers();
  expect(seeks).toEqual([110, 120]);
});

test('the jumps of a held key grow, and those of the next press are short again', () => {
  const { hold, jump, position } = createJumpsAt(0);
  hold(10, 10);
  expect(position()).toBe(110);
  hold(10, 40);
  expect(position()).toBeGreaterThan(110 + 500);
  const before = position();
  jump(10);
  expect(position()).toBe(before + 10);
});

test.each([
  ['a press can seek to the end', 3595, 0, 3600],
  ['a held key stops shortly before the end', 3400, 50, 3590],
  ['a held key never jumps backward', 3585, 3, 3595],
])('%s', (_, start, repeats, end) => {
  const { hold, position } = createJumpsAt(start);
  hold(10, repeats);
  expect(position()).toBe(end);
});

test('in a live stream, a held key reaches the latest part and the beginning', () => {
  const { hold, position } = createJumpsAt(3400, true);
  hold(10, 50);
  expect(position()).toBe(3600);
  hold(-10, 200);
  expect(position()).toBe(0);
});

test('stopping cancels the pending seek', () => {
  const { jump, stop, seeks } = createJumpsAt(0);
  jump(10);
  stop();
  vi.runAllTimers();
  expect(seeks).toEqual([]);
});
