import { $realm } from '../foundation/realm/service';
import { Platform, type RealmLocale } from '../platform/Platform';
import { i18nLanguages, LanguageDirection } from './languages';

export const DEFAULT_KEYBOARD_LANGUAGE = 'english';
/** The member of a language that holds its English name. */
export const DEFAULT_LANGUAGE_OBJECT_SELECTOR = 'en_GB';

// biome-ignore lint/suspicious/noShadowRestrictedNames: nobody calls the global one by its bare name
export const toLocaleString = (language?: RealmLocale): string =>
  language ? `${language.language}_${language.region}` : Platform.locale();

export const getRealmDefaultLocale = () => toLocaleString($realm.dataRaw.defaultRealmLanguage);

let readPreferredLocale: () => string | undefined = () => undefined;

/** Start-up says where the account's language is kept. */
export function setPreferredLocaleReader(read: () => string | undefined) {
  readPreferredLocale = read;
}

/** The locale that the account asks for, if somebody is signed in and has chosen one. */
export const getPreferredLocale = () => readPreferredLocale();

export const getLocale = (): string =>
  getPreferredLocale() || getRealmDefaultLocale() || Platform.locale();

export const getIsoLang = (language: string) => language.replaceAll('-', '_');

/** From "en-US", as accounts and headers write it, to "en_US". */
export const languageToLocaleString = (language: string) => language.replace('-', '_');
export const localeToLanguageString = (locale: string) => locale.replace('_', '-');

/** Also the text "false" stands for a language that is switched off. */
export const isLanguage = (value?: string | false): value is string =>
  Boolean(value) && value !== 'false';

/** Whether the locale is written from right to left. */
export const checkLangDirection = (locale: string): boolean =>
  i18nLanguages.languageNames[locale]?.direction === LanguageDirection.RTL;

/**
 * The language in one English word, such as "portuguese".
 * @public For keyboards that a set finds by that word.
 */
export function getLangNameByLocale(locale: string): string {
  const name = i18nLanguages.languageNames[locale]?.[DEFAULT_LANGUAGE_OBJECT_SELECTOR];
  return name?.split(' ', 1)[0]?.toLowerCase() || DEFAULT_KEYBOARD_LANGUAGE;
}

/** The language as those who speak it call it; with its region where the code has one. */
export function getLanguageName(code: string): string {
  const nameOf = (locale: string) => i18nLanguages.languageNames[locale]?.[locale];
  const locale = getIsoLang(code);
  const alone = nameOf(i18nLanguages.iso2Map[locale] ?? '')?.replace(/ \(.*/, '');
  return nameOf(locale) ?? alone ?? code;
}
