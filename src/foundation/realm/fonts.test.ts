/*
 * Checks from which source getLanguageFont takes each of the four fonts. The expected names tell
 * the source: P, S and T are the language's own, A and B are the tenant's, and the longer names
 * come from defaultTheme.
 */
import { expect, test } from 'vitest';
import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import { defaultTheme } from './defaultTheme';
import { getLanguageFont } from './fonts';

/**
 * The tenant sets no bold and no tertiary font, so those two can reach the theme.
 */
const realmFonts = { PRIMARY_FONT_URL: '/realm/A', SECONDARY_FONT_URL: '/realm/B' };

test.each([
  [
    'a language with all its fonts',
    { primaryFontUrl: '/own/P.ttf', secondaryFontUrl: '/own/S.ttf', tertiaryFontUrl: '/own/T.ttf' },
    realmFonts,
    ['P', 'S', 'S', 'T'],
  ],
  [
    'a language without a third font',
    { primaryFontUrl: '/own/P.ttf', secondaryFontUrl: '/own/S.ttf' },
    realmFonts,
    ['P', 'S', 'S', 'S'],
  ],
  [
    'a language with a second font only',
    { secondaryFontUrl: '/own/S.ttf' },
    realmFonts,
    ['A', 'S', 'S', 'S'],
  ],
  ['a language without fonts', {}, realmFonts, ['A', 'B', 'Roboto-Bold', 'RobotoCondensed-Bold']],
  [
    'a realm without fonts',
    {},
    {},
    ['Roboto-Regular', 'Roboto-Medium', 'Roboto-Bold', 'RobotoCondensed-Bold'],
  ],
])('fonts for %s', (_, own, settings, names) => {
  // Both the language and the region must match the entry below, or its own fonts would be
  // ignored.
  const fonts = getLanguageFont({
    realmDataRaw: {
      ...builtInRealmSettings,
      settings,
      realmLanguages: [{ language: 'ar', region: 'AE', ...own }],
    },
    languageCode: 'ar',
    languageRegion: 'AE',
    theme: defaultTheme,
  });
  const { primaryName, secondaryName, secondaryBoldName, tertiaryName } = fonts;
  expect([primaryName, secondaryName, secondaryBoldName, tertiaryName]).toEqual(names);
});
