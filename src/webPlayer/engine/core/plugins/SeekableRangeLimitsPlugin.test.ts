import { expect, test } from 'vitest';
import { limitRange } from './SeekableRangeLimitsPlugin';

test.each([
  ['a programme within reach', { start: 120, end: 180 }, { start: 120, end: 180 }],
  ['one that began earlier', { start: 20, end: 180 }, { start: 100, end: 180 }],
  ['one that still runs', { start: 120, end: 900 }, { start: 120, end: 200 }],
  ['one without an end', { start: 120 }, { start: 120, end: 200 }],
  ['one that is over for long', { start: 0, end: 90 }, { start: 100, end: 200 }],
  ['one that begins right now', { start: 201, end: 900 }, { start: 150, end: 200 }],
  ['one that the viewer has seen to its end', { start: 120, end: 150 }, { start: 120, end: 200 }],
])('%s', (_, limits, expected) => {
  expect(limitRange({ start: 100, end: 200 }, limits, 150)).toEqual(expected);
});
