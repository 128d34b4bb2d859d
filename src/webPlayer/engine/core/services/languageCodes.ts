import { i18nLanguages } from '../../../../localisation/languages';

export const withoutRegion = (code: string) => code.split('-', 1)[0] ?? code;

/** Streams write languages with two letters or with three: "ger" and "de" are one. */
export function normaliseLanguage(language: string): string {
  const [name = '', ...rest] = language.replaceAll('_', '-').split('-');
  const locale = i18nLanguages.iso3Map[name.toLowerCase()];
  return [locale ? locale.slice(0, 2) : name.toLowerCase(), ...rest].join('-');
}
