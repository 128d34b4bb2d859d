import { expect, test } from 'vitest';
import { getSeekableRange } from './range';

/** When second 0 of the stream was on air, in milliseconds since 1970. */
const ORIGIN = 3_600_000;
const stream = { start: 1000, end: 9000 };
const at = (second: number) => ORIGIN + second * 1000;

test.each([
  ['the whole stream, without limits', {}, 5000, [1000, 9000]],
  ['the programme', { start: at(2000), end: at(6000) }, 5000, [2000, 6000]],
  ['the available part of the programme', { start: at(500), end: at(9500) }, 5000, [1000, 9000]],
  [
    'the end of the previous programme as well, while it is playing',
    { start: at(6000) },
    5000,
    [5000, 9000],
  ],
  [
    'the next programme up to the current position, once it is playing',
    { start: at(2000), end: at(4000) },
    5000,
    [2000, 5000],
  ],
])('the viewer can seek within %s', (_, limits, position, [start, end]) => {
  expect(getSeekableRange(stream, limits, position, ORIGIN)).toEqual({ start, end });
});

test('limits are ignored for a stream without dates', () => {
  expect(getSeekableRange(stream, { start: at(2000) }, 5000)).toEqual(stream);
});
