import { expect, test } from 'vitest';
import { getKeyFromValue, isEqual, isNonEmptyObj } from './values';

test('what holds the same is equal', () => {
  const made = () => ({ list: [1, { on: new Date(5) }], names: new Map([['a', new Set([1])]]) });
  expect(isEqual(made(), made())).toBe(true);
  expect(isEqual(made(), { ...made(), list: [1, { on: new Date(6) }] })).toBe(false);
  expect(isEqual({ a: undefined }, { b: undefined })).toBe(false);
});

test.each([[null], [0], [''], [[1]], [{}], [new Map()]])('%j is no record with entries', (value) =>
  expect(isNonEmptyObj(value)).toBe(false),
);

test('a value leads back to the first of its names', () => {
  const models = { CUBE: 'A', STICK: 'T', STICK_BASIC: 'T' };
  expect(getKeyFromValue(models, 'T')).toBe('STICK');
  expect(getKeyFromValue(models, 'X')).toBeUndefined();
  expect(getKeyFromValue({ none: undefined }, undefined)).toBeUndefined();
});
