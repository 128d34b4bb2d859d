import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createListeners } from '../../listeners';
import type { Playback } from '../Playback';
import { jumpsIn } from './jumps';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A video of an hour, with the places that were loaded. */
function videoAt(start: number, isLive = false) {
  const seeks: number[] = [];
  const playback = {
    state: () => ({ isReady: true, hasEnd: !isLive }),
    position: () => seeks.at(-1) ?? start,
    range: () => ({ start: 0, end: 3600 }),
    onProgress: createListeners<void>().add,
    seekTo: (position: number) => void seeks.push(position),
  } as unknown as Playback;
  const jumps = jumpsIn(playback);
  const hold = (seconds: number, repeats: number) => {
    jumps.jump(seconds);
    for (let i = 0; i < repeats; i++) jumps.jump(seconds, true);
  };
  return { ...jumps, hold, seeks };
}

test('the video follows the first press at once, and then the last one after a moment', () => {
  const { jump, position, seeks } = videoAt(100);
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
  const { hold, jump, position } = videoAt(0);
  hold(10, 10);
  expect(position()).toBe(110);
  hold(10, 40);
  expect(position()).toBeGreaterThan(110 + 500);
  const before = position();
  jump(10);
  expect(position()).toBe(before + 10);
});

test.each([
  ['a press leads to the end', 3595, 0, 3600],
  ['a held key stops short of it', 3400, 50, 3590],
  ['a held key does not go back on its way', 3585, 3, 3595],
])('%s', (_, start, repeats, end) => {
  const { hold, position } = videoAt(start);
  hold(10, repeats);
  expect(position()).toBe(end);
});

test('a held key leads to what is on air, and to the beginning', () => {
  const { hold, position } = videoAt(3400, true);
  hold(10, 50);
  expect(position()).toBe(3600);
  hold(-10, 200);
  expect(position()).toBe(0);
});

test('nothing is loaded any more once the player is gone', () => {
  const { jump, stop, seeks } = videoAt(0);
  jump(10);
  stop();
  vi.runAllTimers();
  expect(seeks).toEqual([]);
});
