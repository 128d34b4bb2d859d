import { $realm } from '../../../foundation/realm/service';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { getIsoLang, getLanguageName, getRealmDefaultLocale } from '../../../localisation/locales';
import { toLanguageString, translate } from '../../../localisation/service';

/** The value of an option: a text such as a language code, or a boolean for "On" and "Off". */
export type OptionValue = string | boolean;

export interface Option<Value extends OptionValue = OptionValue> {
  /** The translated text of the option. */
  label: string;
  value: Value;
}

const optionOf = (code: string) => ({ label: getLanguageName(code), value: code });

export const defaultRealmOptions = (): Option<string>[] =>
  $realm.dataRaw.realmLanguages.map((language) => optionOf(toLanguageString(language)));

const withOffOption = (codes: string[] | undefined): Option<string | false>[] => [
  { label: translate(TRANSLATION_LABELS.OFF), value: false },
  ...(codes?.length ? codes.map(optionOf) : defaultRealmOptions()),
];
export const subtitleRealmOptions = () => withOffOption($realm.dataRaw.subtitleLanguages);
export const audioRealmOptions = () => withOffOption($realm.dataRaw.audioLanguages);

/**
 * Converts a value so that it can be compared: false may be stored as a text, and "en_GB" as "en-GB".
 */
const normalizeValue = (value: OptionValue) => getIsoLang(String(value));
const languageOf = (value: OptionValue) => normalizeValue(value).split('_', 1)[0];

/**
 * Returns the option with the wanted value. If there is no option for a language such as "en_GB",
 * returns another variant of the language, such as "en_US".
 */
export const findOption = <Value extends OptionValue>(
  options: Option<Value>[],
  wanted: OptionValue,
) =>
  options.find(({ value }) => normalizeValue(value) === normalizeValue(wanted)) ??
  options.find(({ value }) => languageOf(value) === languageOf(wanted));

/**
 * Returns the language of the realm that matches the locale of a device, or the realm's default
 * language if none matches.
 */
export const findTextLanguage = (locale: string) =>
  findOption(defaultRealmOptions(), locale)?.value ?? getRealmDefaultLocale();
