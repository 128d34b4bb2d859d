import type { PlayerConfig } from '../config';
import { normaliseLanguage, withoutRegion } from './languageCodes';

type Kind = 'audio' | 'text';

/** How the languages of tracks are written. */
export class Localisation {
  constructor(private readonly config: PlayerConfig['localization']) {}

  /** Such as "en-US". */
  formatLanguageCode = (kind: Kind, language: string): string => {
    const { ignoreCountryCodes, mapLanguageCodes } = this.config;
    const code = mapLanguageCodes[kind] ? normaliseLanguage(language) : language;
    return ignoreCountryCodes[kind] ? withoutRegion(code) : code;
  };

  /** What the viewer reads: the track's own label, or the name of its language. */
  formatLanguageLabel = (kind: Kind, language: string, label?: string): string => {
    const { overrideLabels, overrideLabelsWithLanguageCode } = this.config;
    const isCode = label?.toLowerCase() === language.toLowerCase();
    const isOverridden = overrideLabels[kind] || (isCode && overrideLabelsWithLanguageCode[kind]);
    return label && !isOverridden ? label : this.nameOf(kind, language) || label || language;
  };

  private nameOf(kind: Kind, language: string): string | undefined {
    const { displayLanguage, ignoreCountryCodesForLabels, mapLanguageLabels } = this.config;
    if (!language || !mapLanguageLabels[kind]) return undefined;
    const code = normaliseLanguage(language);
    const named = ignoreCountryCodesForLabels[kind] ? withoutRegion(code) : code;
    try {
      return new Intl.DisplayNames(displayLanguage[kind], { type: 'language' }).of(named);
    } catch {
      // The browsers of older sets name no languages, and no browser names what is no code.
      return undefined;
    }
  }
}
