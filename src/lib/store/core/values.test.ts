import { expect, test } from 'vitest';
import { replaceApiVersion } from './api';
import { type LicenceV4, transformV4Content } from './licences';
import { sortBy, union, uniqBy } from './lists';
import { merge } from './merge';
import { convertUnixToISO } from './times';

test.each([
  ['https://api.test/v2', 'v4', 'https://api.test/v4'],
  ['https://api.test/v2', undefined, 'https://api.test/v2'],
  ['', 'v4', ''],
])('the address "%s" with the API version %s is "%s"', (url, version, expected) => {
  expect(replaceApiVersion(url, version)).toBe(expected);
});

test('`uniqBy` keeps the first of equal items, and `sortBy` their order', () => {
  expect(union([1, 2, 2], [2, 3])).toEqual([1, 2, 3]);
  const letters = [
    { id: 2, name: 'b' },
    { id: 1, name: 'a' },
    { id: 1, name: 'c' },
  ];
  expect(uniqBy(letters, 'id').map(({ name }) => name)).toEqual(['b', 'a']);
  expect(uniqBy(letters, ({ id }) => id % 1)).toHaveLength(1);
  expect(sortBy(letters, 'id').map(({ name }) => name)).toEqual(['a', 'c', 'b']);
});

test('`merge` updates nested fields, replaces lists and reuses unchanged objects', () => {
  const held = { title: 'Old', paging: { page: 1, more: true }, images: [1, 2], live: { id: 7 } };
  const merged = merge(held, { title: 'New', paging: { page: 2 }, images: [3] });
  expect(merged).toEqual({
    title: 'New',
    paging: { page: 2, more: true },
    images: [3],
    live: { id: 7 },
  });
  expect(merged.live).toBe(held.live);
  expect(held.paging.page).toBe(1);

  const hostile = JSON.parse('{ "__proto__": { "isAdmin": true } }');
  expect(merge({}, hostile)).not.toHaveProperty('isAdmin');
});

test('a missing time throws an error instead of becoming 1970', () => {
  expect(convertUnixToISO(0)).toBe('1970-01-01T00:00:00.000Z');
  expect(() => convertUnixToISO(null)).toThrow();
  expect(() => convertUnixToISO(Number.NaN)).toThrow();
});

test('the plan ids of a title are replaced with the plans', () => {
  const plans: LicenceV4[] = [
    { id: 1, name: 'Without a store' },
    { id: 2, name: 'Sport', iapCodes: [{ productCode: 'sport.month' }, { productCode: 'sport' }] },
    { id: 3, name: 'Free', iapCodes: [] },
  ];
  const video = { id: 9, licenceIds: [3, 1, 2, 4] };
  const { availablePurchases, ...others } = transformV4Content(video, plans);
  expect(others).toEqual({ id: 9 });
  expect(availablePurchases).toMatchObject([
    { id: 3, androidIAPCodes: [], androidIAPCode: undefined },
    {
      id: 2,
      type: 'STANDARD',
      androidIAPCode: 'sport.month',
      rokuIAPCodes: ['sport.month', 'sport'],
    },
  ]);
  expect(transformV4Content(video)).toEqual({ id: 9, availablePurchases: [] });

  const older = { id: 9, availablePurchases: [{ id: 5 }] };
  expect(transformV4Content(older, plans)).toBe(older);
});
