import { beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => vi.resetModules());

/** The date locales as start-up finds them, before any was loaded. */
const freshLocales = () => import('./dateLocales');

test.each([
  ['en_US', 'en', 'en-US'],
  ['en_GB', 'en-gb', 'en-GB'],
  ['pt_BR', 'pt-br', 'pt-BR'],
  ['fr', 'fr', 'fr'],
  // One library alone knows these regions: the language decides.
  ['de_CH', 'de', 'de'],
  ['ar_EG', 'ar', 'ar'],
  ['zh_TW_x', 'en', 'en-us'],
  ['fa_IR', 'en', 'en-us'],
])('%s is %s and %s to the date libraries', async (locale, token, pattern) => {
  const { getTokenLibLocale, getPatternLibLocale } = await freshLocales();
  expect([getTokenLibLocale(locale), getPatternLibLocale(locale)]).toEqual([token, pattern]);
});

test('every supported locale loads under the names that the libraries know', async () => {
  const { SUPPORTED_LOCALES } = await import('./dateLocaleIds');
  const locales = await freshLocales();
  for (const id of SUPPORTED_LOCALES.slice(1)) {
    await locales.loadLocale(id);
    expect(locales.tokenLibLocaleObject?.name).toBe(locales.getTokenLibLocale(id));
    expect(locales.patternLibLocaleObject?.code).toBe(locales.getPatternLibLocale(id));
  }
});

test('what cannot be loaded leaves the patterns as they were', async () => {
  const locales = await freshLocales();
  await locales.loadLocale('fa_IR');
  expect(locales.patternLibLocaleObject).toBeUndefined();
  await locales.loadLocale('en_US');
  await locales.loadLocale('fa_IR');
  expect(locales.patternLibLocaleObject?.code).toBe('en-US');
  expect(locales.tokenLibLocaleObject).toBeUndefined();
});

test('the language that was asked for last stays', async () => {
  const locales = await freshLocales();
  await Promise.all([locales.loadLocale('fr_FR'), locales.loadLocale('en_US')]);
  expect(locales.patternLibLocaleObject?.code).toBe('en-US');
  const { dayjs } = await import('./dayjs');
  expect(dayjs('2026-03-01').format('LL')).toBe('March 1, 2026');
});
