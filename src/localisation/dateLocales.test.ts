/*
 * Checks how app locales map to the ids of dayjs and date-fns, and how loading a locale changes
 * the state that both libraries share.
 */
import { beforeEach, expect, test, vi } from 'vitest';

// `dateLocales` keeps the loaded data and the latest request in module variables, which would
// otherwise carry over into the next test.
beforeEach(() => vi.resetModules());

/**
 * Imports `dateLocales` again for each test. `resetModules` has removed the locales of earlier tests.
 */
const importDateLocales = () => import('./dateLocales');

// Only the first underscore is replaced, so "zh_TW_x" becomes "zh-tw_x", and neither this nor "zh"
// is supported. For "fa_IR", one library has only "fa-IR" and the other only "fa", so both use
// English.
test.each([
  ['en_US', 'en', 'en-US'],
  ['en_GB', 'en-gb', 'en-GB'],
  ['pt_BR', 'pt-br', 'pt-BR'],
  ['fr', 'fr', 'fr'],
  // Only one of the date libraries supports these regions, so both use the language without a region.
  ['de_CH', 'de', 'de'],
  ['ar_EG', 'ar', 'ar'],
  ['zh_TW_x', 'en', 'en-us'],
  ['fa_IR', 'en', 'en-us'],
])('%s is called %s by dayjs and %s by date-fns', async (locale, token, pattern) => {
  const { getTokenLibLocale, getPatternLibLocale } = await importDateLocales();
  expect([getTokenLibLocale(locale), getPatternLibLocale(locale)]).toEqual([token, pattern]);
});

test('both date libraries have the data of each supported locale', async () => {
  const { SUPPORTED_LOCALES } = await import('./dateLocaleIds');
  const locales = await importDateLocales();
  // Skips "en-us", the first entry, because loading it leaves `tokenLibLocaleObject` unset.
  for (const id of SUPPORTED_LOCALES.slice(1)) {
    await locales.loadLocale(id);
    expect(locales.tokenLibLocaleObject?.name).toBe(locales.getTokenLibLocale(id));
    expect(locales.patternLibLocaleObject?.code).toBe(locales.getPatternLibLocale(id));
  }
});

test('an unsupported locale does not change the date formats', async () => {
  const locales = await importDateLocales();
  await locales.loadLocale('fa_IR');
  expect(locales.patternLibLocaleObject).toBeUndefined();
  await locales.loadLocale('en_US');
  await locales.loadLocale('fa_IR');
  expect(locales.patternLibLocaleObject?.code).toBe('en-US');
  expect(locales.tokenLibLocaleObject).toBeUndefined();
});

test('the latest of two requested locales is applied', async () => {
  const locales = await importDateLocales();
  // French has to wait for its data, while English is applied at once. When the French data
  // arrives, `latestId` is already "en-us", so it is dropped.
  await Promise.all([locales.loadLocale('fr_FR'), locales.loadLocale('en_US')]);
  expect(locales.patternLibLocaleObject?.code).toBe('en-US');
  const { dayjs } = await import('./dayjs');
  expect(dayjs('2026-03-01').format('LL')).toBe('March 1, 2026');
});
