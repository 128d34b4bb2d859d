import type { RealmSettingsDocument } from '../../../config/realmSettings';
import type { RealmTheme } from './defaultTheme';

/** The last part of a font's address, without its extension. */
export const getFontName = (url: string | undefined): string | undefined =>
  url?.split('/').at(-1)?.replace('.ttf', '');

interface FontChoice {
  realmDataRaw: RealmSettingsDocument;
  languageCode: string;
  languageRegion: string;
  theme: RealmTheme;
}

/** The fonts of a language, else the realm's, else the client's own. */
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
