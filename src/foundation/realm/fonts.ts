import type { RealmSettingsDocument } from '../../../config/realmSettings';
import type { RealmTheme } from './defaultTheme';

/** Returns the name of a font: the last part of its URL, without ".ttf". */
export const getFontName = (url: string | undefined): string | undefined =>
  url?.split('/').at(-1)?.replace('.ttf', '');

interface FontChoice {
  realmDataRaw: RealmSettingsDocument;
  languageCode: string;
  languageRegion: string;
  theme: RealmTheme;
}

/**
 * Returns the fonts for a language. If the tenant has none for this language, returns the tenant's
 * general fonts, or else the default ones.
 */
export function getLanguageFont({ realmDataRaw, languageCode, languageRegion, theme }: FontChoice) {
  const { settings, realmLanguages = [] } = realmDataRaw;
  const own = realmLanguages.find(
    ({ language, region }) => language === languageCode && region === languageRegion,
  );
  const secondary = own?.secondaryFontUrl ?? own?.primaryFontUrl;

  const primaryUrl = own?.primaryFontUrl ?? settings.PRIMARY_FONT_URL ?? theme.fonts.primaryUrl;
  const secondaryUrl = secondary ?? settings.SECONDARY_FONT_URL ?? theme.fonts.secondaryUrl;
  const secondaryBoldUrl =
    secondary ?? settings.SECONDARY_FONT_BOLD ?? theme.fonts.secondaryBoldUrl;
  const tertiaryUrl =
    own?.tertiaryFontUrl ?? secondary ?? settings.TERTIARY_FONT_URL ?? theme.fonts.tertiaryUrl;
  return {
    primaryUrl,
    primaryName: getFontName(primaryUrl),
    secondaryUrl,
    secondaryName: getFontName(secondaryUrl),
    secondaryBoldUrl,
    secondaryBoldName: getFontName(secondaryBoldUrl),
    tertiaryUrl,
    tertiaryName: getFontName(tertiaryUrl),
  };
}
