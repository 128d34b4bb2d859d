import { expect, test } from 'vitest';
import { activeBoxIndex, applyKey } from './keypad';

test.each([
  ['nothing', '', '', 0],
  ['two digits', '12', '12', 2],
  ['a fifth digit', '12345', '1234', 3],
  ['a step back from the last place', '12345<', '123', 3],
  ['more steps back than digits', '12<<<', '', 0],
  ['a digit after that', '12<<<7', '7', 1],
])('%s', (_, keys, pin, place) => {
  const entered = [...keys].reduce(applyKey, '');
  expect(entered).toBe(pin);
  expect(activeBoxIndex(entered)).toBe(place);
});
