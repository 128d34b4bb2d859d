import { i18nLanguages } from '../../../../localisation/languages';
import type { PlayerConfig } from '../config';
import { normalizeTextTrackLang, withoutRegion } from './languageCodes';

type Kind = 'audio' | 'text';

function getNameFromBrowser(code: string, displayLanguage: string): string | undefined {
  try {
    const name = new Intl.DisplayNames(displayLanguage, { type: 'language' }).of(code);
    return name === code ? undefined : name;
  } catch {
    return undefined;
  }
}

/**
 * Returns the name of a language from the client's own list, for browsers that can't name the language.
 */
function getNameFromList(code: string, displayLanguage: string): string | undefined {
  const { iso2Map, languageNames } = i18nLanguages;
  const nameOf = (locale = '') =>
    languageNames[locale]?.[withoutRegion(displayLanguage) === 'en' ? 'en_GB' : locale];
  return nameOf(code.replace('-', '_')) ?? nameOf(iso2Map[code])?.replace(/ \(.*/, '');
}

/**
 * Converts the languages of audio and text tracks to standard codes, and to names that the viewer sees.
 */
export class Localisation {
  constructor(private readonly config: PlayerConfig['localization']) {}

  /**
   * Returns the language code of a track in its standard form, such as "de" for "ger". The
   * configuration can turn this off.
   */
  formatLanguageCode = (kind: Kind, language: string): string => {
    const { ignoreCountryCodes, mapLanguageCodes } = this.config;
    const code = mapLanguageCodes[kind] ? normalizeTextTrackLang(language) : language;
    return ignoreCountryCodes[kind] ? withoutRegion(code) : code;
  };

  /**
   * Returns the text that the viewer sees for a track. By default, this is the track's own label, or
   * the name of its language if the label is missing or only a language code.
   */
  formatLanguageLabel = (kind: Kind, language: string, label = ''): string => {
    // Treat the code "und" (undetermined) as a missing language, because some browsers would name it
    // "root".
    if (language === 'und') return this.formatLanguageLabel(kind, '', label);
    const { overrideLabels, overrideLabelsWithLanguageCode } = this.config;
    const isCode = normalizeTextTrackLang(label) === normalizeTextTrackLang(language);
    const isOverridden = overrideLabels[kind] || (isCode && overrideLabelsWithLanguageCode[kind]);
    if (label && !isOverridden) return label;
    return this.getLanguageName(kind, language) || label || language || 'Unknown';
  };

  private getLanguageName(kind: Kind, language: string): string | undefined {
    const { displayLanguage, ignoreCountryCodesForLabels, mapLanguageLabels } = this.config;
    if (!language || !mapLanguageLabels[kind]) return undefined;
    const code = normalizeTextTrackLang(language);
    const named = ignoreCountryCodesForLabels[kind] ? withoutRegion(code) : code;
    const shown = displayLanguage[kind];
    return getNameFromBrowser(named, shown) ?? getNameFromList(named, shown);
  }
}
