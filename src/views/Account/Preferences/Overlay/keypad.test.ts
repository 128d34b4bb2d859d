/*
 * Feeds key sequences to `applyKey` one key at a time and checks the PIN and its active box.
 */
import { expect, test } from 'vitest';
import { applyKey, getActiveBoxIndex } from './keypad';

// In `12345<`, the 5 is ignored, so the step back removes the 4.
test.each([
  ['no key', '', '', 0],
  ['two digits', '12', '12', 2],
  ['five digits', '12345', '1234', 3],
  ['five digits and a step back', '12345<', '123', 3],
  ['two digits and three steps back', '12<<<', '', 0],
  ['two digits, three steps back and another digit', '12<<<7', '7', 1],
])('the PIN after %s', (_, keys, pin, boxIndex) => {
  const entered = [...keys].reduce(applyKey, '');
  expect(entered).toBe(pin);
  expect(getActiveBoxIndex(entered)).toBe(boxIndex);
});
