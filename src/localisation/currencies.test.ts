/*
 * Checks the order of sign, symbol and digits: "-5" in EUR becomes "-€5", while unknown codes
 * follow the number.
 */
import { expect, test } from 'vitest';
import { formatWithCurrency } from './currencies';

test.each([
  ['9.99', 'EUR', '€9.99'],
  ['-5', 'EUR', '-€5'],
  ['1500', 'JPY', '¥1500'],
  ['12.50', 'CHF', '12.50Fr.'],
  ['-3', 'XYZ', '-3XYZ'],
  ['free', 'USD', 'US$NaN'],
])('%s in %s is formatted as %s', (amount, code, text) => {
  expect(formatWithCurrency(amount, code)).toBe(text);
});
