import { expect, test } from 'vitest';
import { distance } from './focusGeometry';

const box = (left: number, right: number, row: number) => ({
  left,
  right,
  top: row * 100,
  bottom: row * 100 + 90,
});

test.each([
  ['a long one that reaches under it', box(700, 800, 0), [box(0, 800, 1), box(805, 900, 1)], 0],
  [
    'of two under it, the one that is centred better',
    box(0, 900, 0),
    [box(0, 400, 1), box(405, 900, 1)],
    1,
  ],
  [
    'where none is under it, the closest one',
    box(700, 800, 0),
    [box(0, 200, 1), box(300, 400, 1)],
    1,
  ],
])('down leads to %s', (_, from, places, expected) => {
  const steps = places.map((place) => distance('down', from, place) ?? Number.POSITIVE_INFINITY);
  expect(steps.indexOf(Math.min(...steps))).toBe(expected);
});
