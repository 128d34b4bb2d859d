import { Platform } from '../../platform/Platform';

/** The realm's entry for the current language, its region too where the realm has it. */
export function getLanguageHeaderKey(): string | undefined {
  const { languageCode, region } = Platform.formattedLocale;
  const inLanguage = Platform.realmLocales.filter(({ language }) => language === languageCode);
  const locale = inLanguage.find((entry) => entry.region === region) ?? inLanguage[0];
  return locale && `${locale.language}-${locale.region}`;
}
