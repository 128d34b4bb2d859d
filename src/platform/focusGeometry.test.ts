import { expect, test } from 'vitest';
import { type Box, type Direction, distance } from './focusGeometry';

const box = (left: number, right: number, row: number) => ({
  left,
  right,
  top: row * 100,
  bottom: row * 100 + 90,
});

/**
 * Returns the index of the nearest of these boxes in a direction, or undefined if no box is in that
 * direction.
 */
function findNearest(direction: Direction, from: Box, places: Box[]) {
  const steps = places.map((place) => distance(direction, from, place) ?? Number.POSITIVE_INFINITY);
  const least = Math.min(...steps);
  return Number.isFinite(least) ? steps.indexOf(least) : undefined;
}

test.each([
  [
    'a long box that extends below the first one',
    box(700, 800, 0),
    [box(0, 800, 1), box(805, 900, 1)],
    0,
  ],
  ['the better centred of two boxes', box(0, 900, 0), [box(0, 400, 1), box(405, 900, 1)], 1],
  [
    'the closest box if none is directly below',
    box(700, 800, 0),
    [box(0, 200, 1), box(300, 400, 1)],
    1,
  ],
])('down leads to %s', (_, from, places, expected) => {
  expect(findNearest('down', from, places)).toBe(expected);
});

test.each([
  ['a box in the same row, however far away', [box(400, 500, 1), box(1500, 1600, 0)], 1],
  ['the closest box of another row if the row ends', [box(900, 990, 5), box(400, 500, 2)], 1],
  ['no box that is further below than to the side', [box(250, 400, 3), box(0, 90, 0)], undefined],
])('right leads to %s', (_, places, expected) => {
  expect(findNearest('right', box(100, 200, 0), places)).toBe(expected);
});
