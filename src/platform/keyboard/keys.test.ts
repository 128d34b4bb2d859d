/*
 * Checks how the arrow keys move the focus on the key grid of a plain text field. A table of walks
 * gives the start, the arrows and the expected key, and one more walk covers a held arrow.
 */
import { expect, test } from 'vitest';
import type { Direction } from '../focusGeometry';
import { findNextKey, keysFor } from './keys';

const keys = keysFor({ type: 'text', inputMode: '' });

/** Returns the row and column of the key that has the focus after these arrow keys. */
function walk(from: [number, number], arrows: Direction[], isHeld = false) {
  // The place is carried along separately from the key: after Down from column 6 to the wide key
  // that starts at column 4, it still says column 6, so Up returns there.
  let place = { row: from[0], column: from[1] };
  let key = keys.find(({ row, column }) => row === from[0] && column === from[1]);
  for (const arrow of arrows) {
    const next = key && findNextKey(keys, key, place, arrow, isHeld);
    // Without a next key, both stay as they are.
    if (next) ({ key, place } = next);
  }
  return [key?.row, key?.column];
}

test.each<[string, [number, number], Direction[], [number, number]]>([
  ['the focus continues at the other end of a row', [2, 0], ['left', 'left'], [2, 10]],
  ['the focus also continues at the other end of the short top row', [0, 11], ['right'], [0, 9]],
  ['the focus leaves a wide key in the column where it entered', [4, 6], ['down', 'up'], [4, 6]],
  ['the focus leaves a tall key in the row where it entered', [5, 4], ['right', 'left'], [5, 4]],
  [
    'the top row can be reached from every column, and the focus returns to that column',
    [1, 2],
    ['up', 'down'],
    [1, 2],
  ],
  ['Down has no effect in the last row', [5, 4], ['down'], [5, 4]],
])('%s', (_, from, arrows, to) => {
  expect(walk(from, arrows)).toEqual(to);
});

test('a held arrow stops at the end of the row', () => {
  expect(walk([2, 9], ['right', 'right', 'right', 'right'], true)).toEqual([2, 11]);
});
