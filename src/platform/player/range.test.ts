import { expect, test } from 'vitest';
import { rangeWithin } from './range';

/** A stream that began an hour after midnight and still has the seconds from 1000 on. */
const HOUR = 3_600_000;
const stream = { start: 1000, end: 9000 };
const at = (second: number) => HOUR + second * 1000;

test.each([
  ['all that the stream has, without limits', {}, 5000, [1000, 9000]],
  ['the programme', { start: at(2000), end: at(6000) }, 5000, [2000, 6000]],
  ['what is there of it', { start: at(500), end: at(9500) }, 5000, [1000, 9000]],
  ['and the end of the one before, while that is seen', { start: at(6000) }, 5000, [5000, 9000]],
  ['and what follows, once that is seen', { start: at(2000), end: at(4000) }, 5000, [2000, 5000]],
])('the viewer may go to %s', (_, limits, position, [start, end]) => {
  expect(rangeWithin(stream, limits, position, HOUR)).toEqual({ start, end });
});

test('limits by the clock mean nothing for a stream that has none', () => {
  expect(rangeWithin(stream, { start: at(2000) }, 5000)).toEqual(stream);
});
