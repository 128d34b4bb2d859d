import { expect, test } from 'vitest';
import { limitRange } from './SeekableRangeLimitsPlugin';

test.each([
  ['a programme within reach', { start: 120, end: 180 }, { start: 120, end: 180 }],
  ['one that began earlier', { start: 20, end: 180 }, { start: 100, end: 180 }],
  ['one that still runs', { start: 120, end: 900 }, { start: 120, end: 200 }],
  ['one without an end', { start: 120 }, { start: 120, end: 200 }],
  ['one that is over for long', { start: 0, end: 90 }, { start: 100, end: 200 }],
])('%s', (_, limits, expected) => {
  expect(limitRange({ start: 100, end: 200 }, limits)).toEqual(expected);
});
