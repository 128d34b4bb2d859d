import { expect, test } from 'vitest';
import type { Direction } from '../focusGeometry';
import { keyBeside, keysFor } from './keys';

const keys = keysFor({ type: 'text', inputMode: '' });

/** The keys that arrows lead to, as row and column. */
function walk(from: [number, number], arrows: Direction[], isHeld = false) {
  let place = { row: from[0], column: from[1] };
  let key = keys.find(({ row, column }) => row === from[0] && column === from[1]);
  for (const arrow of arrows) {
    const next = key && keyBeside(keys, key, place, arrow, isHeld);
    if (next) ({ key, place } = next);
  }
  return [key?.row, key?.column];
}

test.each<[string, [number, number], Direction[], [number, number]]>([
  ['a row goes round', [2, 0], ['left', 'left'], [2, 10]],
  ['so does the short one at the top', [0, 11], ['right'], [0, 9]],
  ['a wide key is left where it was entered', [4, 6], ['down', 'up'], [4, 6]],
  ['so is a tall one', [5, 4], ['right', 'left'], [5, 4]],
  ['the top is reached from everywhere, and left to where one was', [1, 2], ['up', 'down'], [1, 2]],
  ['there is nothing below', [5, 4], ['down'], [5, 4]],
])('%s', (_, from, arrows, to) => {
  expect(walk(from, arrows)).toEqual(to);
});

test('a held arrow stops at the end of the row', () => {
  expect(walk([2, 9], ['right', 'right', 'right', 'right'], true)).toEqual([2, 11]);
});
