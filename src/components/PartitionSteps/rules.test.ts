/*
 * Checks how presses on options change a selection, and how a selection is compared with the
 * loaded one. One letter stands for one option, so `typeOf` can build a whole partition type from
 * a short string, and an expected selection is a string as well.
 */
import { expect, test } from 'vitest';
import type { PartitionType } from '../../lib/store/partitions/actions';
import { separatePartitionsToAddFromDelete, toggleOption } from './rules';

const paging = { lastSeen: null, moreDataAvailable: false };

/**
 * Creates a partition type with one option for each character. Options in capital letters are already
 * selected.
 */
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
/**
 * Differs from `several` only in the permission. Adding "b" to "a" stays within the maximum of 2,
 * so only the permission can refuse it.
 */
const fixed = { ...several, userCanChangePartitions: 'DISALLOWED' as const };

const atFirst = { isEditingMode: false, savesEachPress: false };
const edited = { isEditingMode: true, savesEachPress: false };
/**
 * Here the minimum applies at once: with `several`, removing the only chosen option fails because
 * 1 > 1 is false.
 */
const atOnce = { isEditingMode: true, savesEachPress: true };

test.each([
  ['an option is added below the limit', several, 'a', 'b', edited, 'ab'],
  ['no option is added at the limit', several, 'ab', 'c', edited, undefined],
  ['an option can be removed at the limit', several, 'ab', 'a', edited, 'b'],
  ['the last option can be removed if a button saves the selection', several, 'a', 'a', edited, ''],
  ['the last option stays if each press is saved', several, 'a', 'a', atOnce, undefined],
  ['another option replaces the only one', one, 'a', 'b', atOnce, 'b'],
  ['the only option can be removed', one, 'a', 'a', atOnce, ''],
  ['the only option stays if one is required', exactlyOne, 'a', 'a', edited, undefined],
  ['a type without limits accepts any number of options', {}, 'ab', 'c', atOnce, 'abc'],
  ['a type that the viewer may not edit stays the same', fixed, 'a', 'b', edited, undefined],
  [
    'a type that the viewer may not edit can be chosen the first time',
    fixed,
    'a',
    'b',
    atFirst,
    'ab',
  ],
])('%s', (_, limits, chosen, value, rules, expected) => {
  // The type's own options are all lower case and thus AVAILABLE. The current selection comes from
  // `chosen` alone.
  const after = toggleOption(typeOf('x', 'abc', limits), [...chosen], value, rules);
  // A refused press stays undefined through `?.`, which keeps it distinct from an emptied
  // selection, joined to ''.
  expect(after?.join('')).toBe(expected);
});

test('a change lists the added and removed options of each type, or is undefined without any', () => {
  const types = [typeOf('x', 'Abc'), typeOf('y', 'dE'), typeOf('z', 'F')];
  // One difference is enough for all types to be listed, so z appears with empty lists although
  // "f" is unchanged.
  expect(separatePartitionsToAddFromDelete(types, { x: ['a', 'b'], y: [], z: ['f'] })).toEqual({
    partitionDataToAdd: { x: ['b'], y: [], z: [] },
    partitionDataToDelete: { x: [], y: ['e'], z: [] },
  });
  const same = { x: ['a'], y: ['e'], z: ['f'] };
  expect(separatePartitionsToAddFromDelete(types, same)).toBeUndefined();
});
