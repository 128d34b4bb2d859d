export const LanguageDirection = { LTR: 'ltr', RTL: 'rtl' } as const;
export type LanguageDirection = (typeof LanguageDirection)[keyof typeof LanguageDirection];

/**
 * A language with its English name under the key `en_GB`, and its own name under the key of its locale,
 * such as `de_DE`.
 */
export interface Language {
  iso2: string;
  iso3: string;
  direction: LanguageDirection;
  [locale: string]: string;
}

/**
 * For each locale: the name in the language itself, the English name, and the three-letter code (ISO
 * 639-2/B).
 */
const names: Record<string, [own: string, english: string, iso3: string]> = {
  af_ZA: ['Afrikaans', 'Afrikaans', 'afr'],
  ar: ['العربية', 'Arabic', 'ara'],
  ar_AE: ['العربية (الإمارات العربية المتحدة)', 'Arabic (United Arab Emirates)', 'ara'],
  bg_BG: ['Български', 'Bulgarian', 'bul'],
  ca_AD: ['Català', 'Catalan', 'cat'],
  cs_CZ: ['Čeština', 'Czech', 'cze'],
  cy_GB: ['Cymraeg', 'Welsh', 'wel'],
  da_DK: ['Dansk', 'Danish', 'dan'],
  de_AT: ['Deutsch (Österreich)', 'German (Austria)', 'ger'],
  de_CH: ['Deutsch (Schweiz)', 'German (Switzerland)', 'ger'],
  de_DE: ['Deutsch (Deutschland)', 'German (Germany)', 'ger'],
  el_GR: ['Ελληνικά', 'Greek', 'gre'],
  en_GB: ['English (UK)', 'English (UK)', 'eng'],
  en_US: ['English (US)', 'English (US)', 'eng'],
  en_NZ: ['English (NZ)', 'English (NZ)', 'eng'],
  es_CL: ['Español (Chile)', 'Spanish (Chile)', 'spa'],
  es_ES: ['Español (España)', 'Spanish (Spain)', 'spa'],
  es_MX: ['Español (México)', 'Spanish (Mexico)', 'spa'],
  et_EE: ['Eesti', 'Estonian', 'est'],
  eu: ['Euskara', 'Basque', 'baq'],
  fa_IR: ['فارسی', 'Persian', 'per'],
  fi_FI: ['Suomi', 'Finnish', 'fin'],
  fr_CA: ['Français (Canada)', 'French (Canada)', 'fre'],
  fr_FR: ['Français', 'French (France)', 'fre'],
  he_IL: ['עברית', 'Hebrew', 'heb'],
  hr_HR: ['Hrvatski', 'Croatian', 'hrv'],
  hu_HU: ['Magyar', 'Hungarian', 'hun'],
  id_ID: ['Bahasa Indonesia', 'Indonesian', 'ind'],
  is_IS: ['Íslenska', 'Icelandic', 'ice'],
  it_IT: ['Italiano', 'Italian', 'ita'],
  ja_JP: ['日本語', 'Japanese', 'jpn'],
  ka_GE: ['ქართული ენა', 'Georgian', 'geo'],
  km_KH: ['ភាសាខ្មែរ', 'Khmer', 'khm'],
  ko_KR: ['한국어', 'Korean', 'kor'],
  lt_LT: ['Lietuvių', 'Lithuanian', 'lit'],
  lv_LV: ['Latviešu', 'Latvian', 'lav'],
  mn_MN: ['Монгол', 'Mongolian', 'mon'],
  ms_MY: ['Bahasa Melayu', 'Malay', 'may'],
  nb_NO: ['Norsk bokmål', 'Norwegian (Bokmål)', 'nob'],
  nl_BE: ['Vlaams', 'Flemish', 'dut'],
  nl_NL: ['Nederlands', 'Dutch', 'dut'],
  nn_NO: ['Norsk nynorsk', 'Norwegian (Nynorsk)', 'nno'],
  pl_PL: ['Polski', 'Polish', 'pol'],
  pt_BR: ['Português (Brasil)', 'Portuguese (Brazil)', 'por'],
  pt_PT: ['Português (Portugal)', 'Portuguese (Portugal)', 'por'],
  ro_RO: ['Română', 'Romanian', 'rum'],
  ru_RU: ['Русский', 'Russian', 'rus'],
  sk_SK: ['Slovenčina', 'Slovak', 'slo'],
  sl_SI: ['Slovenščina', 'Slovenian', 'slv'],
  sr_RS: ['Српски / Srpski', 'Serbian', 'srp'],
  sv_SE: ['Svenska', 'Swedish', 'swe'],
  ta_IN: ['தமிழ்', 'Tamil', 'tam'],
  th_TH: ['ไทย', 'Thai', 'tha'],
  tl_PH: ['ᜆᜄᜎᜓᜄ᜔', 'Tagalog', 'tgl'],
  tr_TR: ['Türkçe', 'Turkish', 'tur'],
  uk_UA: ['Українська', 'Ukrainian', 'ukr'],
  vi_VN: ['Tiếng Việt', 'Vietnamese', 'vie'],
  zh_CN: ['中文 (中国大陆)', 'Chinese (PRC)', 'chi'],
  zh_TW: ['中文 (台灣)', 'Chinese (Taiwan)', 'chi'],
};

/** The locales to use for a language without a region. */
const PRIMARY_LOCALES = `
  af_ZA ar bg_BG ca_AD cs_CZ cy_GB da_DK de_DE el_GR en_US es_ES et_EE eu fa_IR fi_FI fr_FR he_IL
  hr_HR hu_HU id_ID is_IS it_IT ja_JP ka_GE km_KH ko_KR lt_LT lv_LV mn_MN ms_MY nb_NO nl_NL nn_NO
  pl_PL pt_PT ro_RO ru_RU sk_SK sl_SI sr_RS sv_SE ta_IN th_TH tr_TR uk_UA vi_VN zh_CN
`;

const RIGHT_TO_LEFT_LANGUAGES = ['ar', 'fa', 'he'];

const languageNames: Record<string, Language> = Object.fromEntries(
  Object.entries(names).map(([locale, [ownName, englishName, iso3]]) => {
    const iso2 = locale.slice(0, 2);
    const direction = RIGHT_TO_LEFT_LANGUAGES.includes(iso2)
      ? LanguageDirection.RTL
      : LanguageDirection.LTR;
    return [locale, { [locale]: ownName, en_GB: englishName, iso2, iso3, direction }];
  }),
);

const byCode = (code: 'iso2' | 'iso3'): Record<string, string> =>
  Object.fromEntries(
    PRIMARY_LOCALES.trim()
      .split(/\s+/)
      .map((locale) => [languageNames[locale]?.[code], locale]),
  );
const iso2Map = byCode('iso2');

export const i18nLanguages = {
  primaryDialects: iso2Map,
  iso2Map,
  iso3Map: byCode('iso3'),
  languageNames,
};
