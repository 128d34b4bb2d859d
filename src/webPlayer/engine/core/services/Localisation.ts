import { i18nLanguages } from '../../../../localisation/languages';
import type { PlayerConfig } from '../config';
import { normalizeTextTrackLang, withoutRegion } from './languageCodes';

type Kind = 'audio' | 'text';

function nameByBrowser(code: string, displayLanguage: string): string | undefined {
  try {
    const name = new Intl.DisplayNames(displayLanguage, { type: 'language' }).of(code);
    return name === code ? undefined : name;
  } catch {
    return undefined;
  }
}

/** The browsers of older sets name no languages, or none with a region. */
function nameByList(code: string, displayLanguage: string): string | undefined {
  const { iso2Map, languageNames } = i18nLanguages;
  const nameOf = (locale = '') =>
    languageNames[locale]?.[withoutRegion(displayLanguage) === 'en' ? 'en_GB' : locale];
  return nameOf(code.replace('-', '_')) ?? nameOf(iso2Map[code])?.replace(/ \(.*/, '');
}

/** How the languages of tracks are written. */
export class Localisation {
  constructor(private readonly config: PlayerConfig['localization']) {}

  /** Such as "en-US". */
  formatLanguageCode = (kind: Kind, language: string): string => {
    const { ignoreCountryCodes, mapLanguageCodes } = this.config;
    const code = mapLanguageCodes[kind] ? normalizeTextTrackLang(language) : language;
    return ignoreCountryCodes[kind] ? withoutRegion(code) : code;
  };

  /** What the viewer reads: the track's own label, or the name of its language. */
  formatLanguageLabel = (kind: Kind, language: string, label = ''): string => {
    // So streams write that nobody knows it. Some browsers would call it "root".
    if (language === 'und') return this.formatLanguageLabel(kind, '', label);
    const { overrideLabels, overrideLabelsWithLanguageCode } = this.config;
    const isCode = normalizeTextTrackLang(label) === normalizeTextTrackLang(language);
    const isOverridden = overrideLabels[kind] || (isCode && overrideLabelsWithLanguageCode[kind]);
    if (label && !isOverridden) return label;
    return this.nameOf(kind, language) || label || language || 'Unknown';
  };

  private nameOf(kind: Kind, language: string): string | undefined {
    const { displayLanguage, ignoreCountryCodesForLabels, mapLanguageLabels } = this.config;
    if (!language || !mapLanguageLabels[kind]) return undefined;
    const code = normalizeTextTrackLang(language);
    const named = ignoreCountryCodesForLabels[kind] ? withoutRegion(code) : code;
    const shown = displayLanguage[kind];
    return nameByBrowser(named, shown) ?? nameByList(named, shown);
  }
}
