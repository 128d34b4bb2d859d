import { expect, test } from 'vitest';
import { getKeyFromValue, isEqual, isNonEmptyObj } from './values';

test('values with the same content are equal', () => {
  const made = () => ({ list: [1, { on: new Date(5) }], names: new Map([['a', new Set([1])]]) });
  expect(isEqual(made(), made())).toBe(true);
  expect(isEqual(made(), { ...made(), list: [1, { on: new Date(6) }] })).toBe(false);
  expect(isEqual({ a: undefined }, { b: undefined })).toBe(false);
});

test.each([[null], [0], [''], [[1]], [{}], [new Map()]])('%j is no object with entries', (value) =>
  expect(isNonEmptyObj(value)).toBe(false),
);

test('getKeyFromValue returns the first key with a value', () => {
  const models = { CUBE: 'A', STICK: 'T', STICK_BASIC: 'T' };
  expect(getKeyFromValue(models, 'T')).toBe('STICK');
  expect(getKeyFromValue(models, 'X')).toBeUndefined();
  expect(getKeyFromValue({ none: undefined }, undefined)).toBeUndefined();
});
