import { i18nLanguages } from '../../../../localisation/languages';

export const withoutRegion = (code: string) => code.split('-', 1)[0] ?? code;

/** Streams write languages in many ways: "ger", "deu" and "de" are one, and so are "en_us" and "en-US". */
export function normalizeTextTrackLang(language: string): string {
  const [name = '', ...rest] = language.replaceAll('_', '-').split('-');
  const locale = i18nLanguages.iso3Map[name.toLowerCase()];
  const code = [locale?.slice(0, 2) ?? name, ...rest].join('-');
  try {
    return Intl.getCanonicalLocales(code)[0] ?? code;
  } catch {
    // Whatever it is, it is no language: "CC1", or nothing at all.
    return code;
  }
}
