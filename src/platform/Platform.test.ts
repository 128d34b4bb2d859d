/*
 * Checks which locale a device's language tag leads to at the start, and that a locale set later
 * replaces it.
 */
import { expect, test, vi } from 'vitest';

test.each([
  ['en', 'en_US'],
  ['en-GB', 'en_GB'],
  ['sv', 'sv_SE'],
  ['zh-Hant-TW', 'zh_TW'],
])('a device that is set to "%s" starts with the locale %s', async (language, locale) => {
  vi.stubGlobal('navigator', { language, userAgent: '' });
  // Without this, later cases would import the module that the first case loaded.
  vi.resetModules();
  const { Platform } = await import('./Platform');
  Platform.setup();
  expect(Platform.locale()).toBe(locale);

  Platform.setLocale('de_DE');
  expect(Platform.lang).toBe('de');
  expect(Platform.formattedLocale).toEqual({ languageCode: 'de', region: 'DE' });
});
