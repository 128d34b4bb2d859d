import { expect, test } from 'vitest';
import type { PartitionType } from '../../lib/store/partitions/actions';
import { separatePartitionsToAddFromDelete, toggleOption } from './rules';

const paging = { lastSeen: null, moreDataAvailable: false };

/** Small letters are options, capital ones are those that the service holds for the viewer. */
const typeOf = (key: string, options: string, limits: Partial<PartitionType> = {}) => ({
  name: `${key}-type`,
  mappingKey: key,
  userCanChangePartitions: 'ALLOWED' as const,
  ...limits,
  options: {
    items: [...options].map((letter) => ({
      value: letter.toLowerCase(),
      status: letter === letter.toLowerCase() ? ('AVAILABLE' as const) : ('SELECTED' as const),
    })),
    pagingResponse: paging,
  },
});

const several = { minOptions: 1, maxOptions: 2 };
const one = { minOptions: 0, maxOptions: 1 };
const exactlyOne = { minOptions: 1, maxOptions: 1 };
const fixed = { ...several, userCanChangePartitions: 'DISALLOWED' as const };

const atFirst = { isEditingMode: false, isSentAtOnce: false };
const edited = { isEditingMode: true, isSentAtOnce: false };
const atOnce = { isEditingMode: true, isSentAtOnce: true };

test.each([
  ['one with room left is added', several, 'a', 'b', edited, 'ab'],
  ['a full type takes no more', several, 'ab', 'c', edited, undefined],
  ['a full type gives one back', several, 'ab', 'a', edited, 'b'],
  ['the last one makes room before a button is pressed', several, 'a', 'a', edited, ''],
  ['the last one stays where each press counts', several, 'a', 'a', atOnce, undefined],
  ['another one takes the place of the only one', one, 'a', 'b', atOnce, 'b'],
  ['the only one can be taken away', one, 'a', 'a', atOnce, ''],
  ['the only one stays where one is needed', exactlyOne, 'a', 'a', edited, undefined],
  ['a type without limits takes any number', {}, 'ab', 'c', atOnce, 'abc'],
  ['what is fixed does not change', fixed, 'a', 'b', edited, undefined],
  ['what is fixed later can be chosen the first time', fixed, 'a', 'b', atFirst, 'ab'],
])('%s', (_, limits, chosen, value, terms, expected) => {
  const after = toggleOption(typeOf('x', 'abc', limits), [...chosen], value, terms);
  expect(after?.join('')).toBe(expected);
});

test('a change names what was added and taken away under each type, or is none', () => {
  const types = [typeOf('x', 'Abc'), typeOf('y', 'dE'), typeOf('z', 'F')];
  expect(separatePartitionsToAddFromDelete(types, { x: ['a', 'b'], y: [], z: ['f'] })).toEqual({
    partitionDataToAdd: { x: ['b'], y: [], z: [] },
    partitionDataToDelete: { x: [], y: ['e'], z: [] },
  });
  const same = { x: ['a'], y: ['e'], z: ['f'] };
  expect(separatePartitionsToAddFromDelete(types, same)).toBeUndefined();
});
