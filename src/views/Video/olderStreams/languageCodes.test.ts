/*
 * Checks the table of language codes and the lookup from two letters to three.
 */
import { expect, test } from 'vitest';
import { convertLocaleISO639v1ToISO639v2, langToLocale } from './languageCodes';

test('each language has a unique code in both forms', () => {
  const pairs = Object.entries(langToLocale);
  // A two-letter code that occurs twice would make the set smaller than the number of pairs.
  expect(new Set(Object.values(langToLocale)).size).toBe(pairs.length);
  expect(pairs.every((pair) => /^[a-z]{3},[a-z]{2}$/.test(pair.join()))).toBe(true);
});

test('three-letter codes are those that are based on the native name of the language', () => {
  expect(['de', 'fr', 'zh', 'sq', 'xx'].map(convertLocaleISO639v1ToISO639v2)).toEqual([
    ...['deu', 'fra', 'zho', 'sqi'],
    undefined,
  ]);
});
