import { beforeEach, expect, test, vi } from 'vitest';
import { Platform } from '../platform/Platform';
import { i18nLanguages } from './languages';
import {
  checkLangDirection,
  getLangNameByLocale,
  getLanguageName,
  getLocale,
  setPreferredLocaleReader,
} from './locales';

const realm = vi.hoisted(() => ({ dataRaw: {} as object }));
vi.mock('../foundation/realm/service', () => ({ $realm: realm }));

beforeEach(() => Platform.setLocale('de_AT'));

const french = { defaultRealmLanguage: { language: 'fr', region: 'FR' } };

test.each([
  ["the account's", 'ja_JP', french, 'ja_JP'],
  ["the realm's", '', french, 'fr_FR'],
  ["the set's", undefined, {}, 'de_AT'],
])('dates follow %s locale', (_, preferred, settings, locale) => {
  setPreferredLocaleReader(() => preferred);
  realm.dataRaw = settings;
  expect(getLocale()).toBe(locale);
});

test.each([
  ['he_IL', true, 'hebrew'],
  ['ar_AE', true, 'arabic'],
  // Only whole locales are looked up.
  ['he', false, 'english'],
  ['pt_BR', false, 'portuguese'],
  ['en_GB', false, 'english'],
])('%s: right to left %s, in English "%s"', (locale, isRightToLeft, name) => {
  expect(checkLangDirection(locale)).toBe(isRightToLeft);
  expect(getLangNameByLocale(locale)).toBe(name);
});

test.each([
  ['de_DE', 'Deutsch (Deutschland)'],
  ['en-GB', 'English (UK)'],
  ['de', 'Deutsch'],
  ['ar', 'العربية'],
  ['xx', 'xx'],
])('%s calls itself "%s"', (code, name) => expect(getLanguageName(code)).toBe(name));

test('a language is found by either of its codes', () => {
  const { iso2Map, iso3Map, languageNames } = i18nLanguages;
  expect([iso2Map.de, iso3Map.ger, iso3Map.chi]).toEqual(['de_DE', 'de_DE', 'zh_CN']);
  expect(Object.keys(iso3Map)).toHaveLength(Object.keys(iso2Map).length);
  expect(languageNames.de_CH).toMatchObject({ de_CH: 'Deutsch (Schweiz)', iso2: 'de' });
});
