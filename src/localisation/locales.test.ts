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
  ['the account', 'ja_JP', french, 'ja_JP'],
  ['the tenant', '', french, 'fr_FR'],
  ['the device', undefined, {}, 'de_AT'],
])('dates use the locale of %s', (_, preferred, settings, locale) => {
  setPreferredLocaleReader(() => preferred);
  realm.dataRaw = settings;
  expect(getLocale()).toBe(locale);
});

test.each([
  ['he_IL', true, 'hebrew'],
  ['ar_AE', true, 'arabic'],
  // A language without its region isn't found, so the result is the default language.
  ['he', false, 'english'],
  // For a region that isn't in the table of languages, only the direction of the language is known.
  ['ar_SA', true, 'english'],
  ['en_AU', false, 'english'],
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
  ['en_AU', 'English (Australia)'],
  ['fr-BE', 'Français (Belgique)'],
  ['xx', 'xx'],
])('the name of %s in the language itself is "%s"', (code, name) =>
  expect(getLanguageName(code)).toBe(name),
);

test('a language is found by its code with two or three letters', () => {
  const { iso2Map, iso3Map, languageNames } = i18nLanguages;
  expect([iso2Map.de, iso3Map.ger, iso3Map.chi]).toEqual(['de_DE', 'de_DE', 'zh_CN']);
  expect(Object.keys(iso3Map)).toHaveLength(Object.keys(iso2Map).length);
  expect(languageNames.de_CH).toMatchObject({ de_CH: 'Deutsch (Schweiz)', iso2: 'de' });
});
