/*
 * Runs isValidEmail over a table of texts and expected results.
 */
import { expect, test } from 'vitest';
import { isValidEmail } from './validation';

test.each([
  ['robin@corvane.example', true],
  ['ROBIN.Hale+tv@Mail.Corvane.EXAMPLE', true],
  ['"robin @ home"@corvane.example', true],
  ['robin@[999.0.0.1]', true],
  ['', false],
  ['robin', false],
  ['robin@corvane', false],
  ['robin@corvane.e', false],
  ['robin@[1.2.3]', false],
  ['robin@[1.2.3.4', false],
  ['.robin@corvane.example', false],
  ['robin hale@corvane.example', false],
  [' robin@corvane.example ', true],
])('%j can be an email address: %s', (text, isValid) => expect(isValidEmail(text)).toBe(isValid));
