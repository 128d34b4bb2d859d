import { i18nLanguages } from '../../../../localisation/languages';

export const withoutRegion = (code: string) => code.split('-', 1)[0] ?? code;

/**
 * Returns the standard code of a language. Streams write codes in different ways, such as "ger", "deu"
 * and "de", or "en_us" and "en-US".
 */
export function normalizeTextTrackLang(language: string): string {
  const [name = '', ...rest] = language.replaceAll('_', '-').split('-');
  const locale = i18nLanguages.iso3Map[name.toLowerCase()];
  const code = [locale?.slice(0, 2) ?? name, ...rest].join('-');
  try {
    return Intl.getCanonicalLocales(code)[0] ?? code;
  } catch {
    // Return texts such as "CC1" unchanged: they aren't language codes.
    return code;
  }
}
