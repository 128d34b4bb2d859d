import { expect, test } from 'vitest';
import { applyKey, getActiveBoxIndex } from './keypad';

test.each([
  ['nothing', '', '', 0],
  ['two digits', '12', '12', 2],
  ['a fifth digit', '12345', '1234', 3],
  ['a step back from the last place', '12345<', '123', 3],
  ['more steps back than digits', '12<<<', '', 0],
  ['a digit after that', '12<<<7', '7', 1],
])('%s', (_, keys, pin, boxIndex) => {
  const entered = [...keys].reduce(applyKey, '');
  expect(entered).toBe(pin);
  expect(getActiveBoxIndex(entered)).toBe(boxIndex);
});
