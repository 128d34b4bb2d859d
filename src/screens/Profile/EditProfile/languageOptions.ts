import { $realm } from '../../../foundation/realm/service';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { getIsoLang, getLanguageName, getRealmDefaultLocale } from '../../../localisation/locales';
import { toLanguageString, translate } from '../../../localisation/service';

/** What a profile holds where the viewer has a choice. */
export type Held = string | boolean;

export interface Option<Value extends Held = Held> {
  /** A ready text. */
  label: string;
  value: Value;
}

const optionOf = (code: string) => ({ label: getLanguageName(code), value: code });

export const defaultRealmOptions = (): Option<string>[] =>
  $realm.dataRaw.realmLanguages.map((language) => optionOf(toLanguageString(language)));

const withOff = (codes: string[] | undefined): Option<string | false>[] => [
  { label: translate(TRANSLATION_LABELS.OFF), value: false },
  ...(codes?.length ? codes.map(optionOf) : defaultRealmOptions()),
];
export const subtitleRealmOptions = () => withOff($realm.dataRaw.subtitleLanguages);
export const audioRealmOptions = () => withOff($realm.dataRaw.audioLanguages);

/** False is also held as a text, and "en_GB" as "en-GB". */
const codeOf = (value: Held) => getIsoLang(String(value));
const languageOf = (value: Held) => codeOf(value).split('_', 1)[0];

/** The option in force; a language may be held as it is spoken in a region that is not offered. */
export const findOption = <Value extends Held>(options: Option<Value>[], held: Held) =>
  options.find(({ value }) => codeOf(value) === codeOf(held)) ??
  options.find(({ value }) => languageOf(value) === languageOf(held));

/** Returns the language of the texts on a device with this locale. */
export const findSpokenLanguage = (locale: string) =>
  findOption(defaultRealmOptions(), locale)?.value ?? getRealmDefaultLocale();
