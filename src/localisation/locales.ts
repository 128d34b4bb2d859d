import { $realm } from '../foundation/realm/service';
import { Platform, type RealmLocale } from '../platform/Platform';
import { i18nLanguages, LanguageDirection } from './languages';

export const DEFAULT_KEYBOARD_LANGUAGE = 'english';
/** The key of the English name in an entry of `i18nLanguages.languageNames`. */
export const DEFAULT_LANGUAGE_OBJECT_SELECTOR = 'en_GB';

// biome-ignore lint/suspicious/noShadowRestrictedNames: the global function is only called as a method
export const toLocaleString = (language?: RealmLocale): string =>
  language ? `${language.language}_${language.region}` : Platform.locale();

export const getRealmDefaultLocale = () => toLocaleString($realm.dataRaw.defaultRealmLanguage);

let readPreferredLocale: () => string | undefined = () => undefined;

/**
 * Sets the function that reads the preferred locale of the viewer's account, because this module can't
 * access the Redux store.
 */
export function setPreferredLocaleReader(read: () => string | undefined) {
  readPreferredLocale = read;
}

/** Returns the preferred locale of the viewer's account, if there is one. */
export const getPreferredLocale = () => readPreferredLocale();

export const getLocale = (): string =>
  getPreferredLocale() || getRealmDefaultLocale() || Platform.locale();

export const getIsoLang = (language: string) => language.replaceAll('-', '_');

/** Converts "en-US", the form in accounts and HTTP headers, to "en_US". */
export const languageToLocaleString = (language: string) => language.replace('-', '_');
export const localeToLanguageString = (locale: string) => locale.replace('_', '-');

/**
 * Whether a language is set. The service sends the text "false" for subtitles that are switched off.
 */
export const isLanguage = (value?: string | false): value is string =>
  Boolean(value) && value !== 'false';

/**
 * Whether the locale is written from right to left. A region that isn't in the table of languages, as in
 * "ar_SA", has the direction of the language's primary locale.
 */
export function checkLangDirection(locale: string): boolean {
  const { languageNames, iso2Map } = i18nLanguages;
  const [language = '', region] = locale.split('_');
  const knownLocale = region && !languageNames[locale] ? iso2Map[language] : locale;
  return languageNames[knownLocale ?? '']?.direction === LanguageDirection.RTL;
}

/**
 * Returns the English name of a language as one word, such as "portuguese".
 * @public For devices on which this word selects the keyboard.
 */
export function getLangNameByLocale(locale: string): string {
  const name = i18nLanguages.languageNames[locale]?.[DEFAULT_LANGUAGE_OBJECT_SELECTOR];
  return name?.split(' ', 1)[0]?.toLowerCase() || DEFAULT_KEYBOARD_LANGUAGE;
}

/**
 * Returns the device's name for a language in the language itself, such as "English (Australia)".
 * Returns undefined if the device doesn't know the language.
 */
function getDeviceName(tag: string): string | undefined {
  const options = { type: 'language', languageDisplay: 'standard', fallback: 'none' } as const;
  try {
    const name = new Intl.DisplayNames(tag, options).of(tag);
    return name && name.charAt(0).toLocaleUpperCase(tag) + name.slice(1);
  } catch {
    // Ignore codes that aren't language tags, and devices that have no names of languages.
    return undefined;
  }
}

/**
 * Returns the name of a language in the language itself. The name contains the region if the code does.
 */
export function getLanguageName(code: string): string {
  const nameOf = (locale: string) => i18nLanguages.languageNames[locale]?.[locale];
  const locale = getIsoLang(code);
  const alone = nameOf(i18nLanguages.iso2Map[locale] ?? '')?.replace(/ \(.*/, '');
  return nameOf(locale) ?? alone ?? getDeviceName(locale.replaceAll('_', '-')) ?? code;
}
