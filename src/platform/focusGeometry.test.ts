import { expect, test } from 'vitest';
import { type Box, type Direction, distance } from './focusGeometry';

const box = (left: number, right: number, row: number) => ({
  left,
  right,
  top: row * 100,
  bottom: row * 100 + 90,
});

/** Which of the places is the fewest steps away. */
function reached(direction: Direction, from: Box, places: Box[]) {
  const steps = places.map((place) => distance(direction, from, place) ?? Number.POSITIVE_INFINITY);
  const least = Math.min(...steps);
  return Number.isFinite(least) ? steps.indexOf(least) : undefined;
}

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
  expect(reached('down', from, places)).toBe(expected);
});

test.each([
  ['what stands in its row, however far', [box(400, 500, 1), box(1500, 1600, 0)], 1],
  ['the closest one above or below, where the row ends', [box(900, 990, 5), box(400, 500, 2)], 1],
  ['nothing that lies more below than beside', [box(250, 400, 3), box(0, 90, 0)], undefined],
])('right leads to %s', (_, places, expected) => {
  expect(reached('right', box(100, 200, 0), places)).toBe(expected);
});
