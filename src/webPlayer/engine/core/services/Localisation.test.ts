import { afterEach, expect, test, vi } from 'vitest';
import { DEFAULT_CONFIG } from '../../config/defaultConfig';
import type { PlayerConfigFragment } from '../config';
import { mergeAll } from '../merge';
import { Localisation } from './Localisation';

afterEach(() => vi.unstubAllGlobals());

type Switches = PlayerConfigFragment['localization'];

const createLocalisation = (switches: Switches = {}) =>
  new Localisation(mergeAll(DEFAULT_CONFIG, { localization: switches }).localization);

test.each<[string, string, string, Switches?]>([
  ['three letters', 'ger', 'de'],
  ['three letters of another list', 'deu', 'de'],
  ['an underscore', 'pt_br', 'pt-BR'],
  ['no language', '', ''],
  ['a name that is no code', 'CC1', 'CC1'],
  ['codes left as they are', 'ger', 'ger', { mapLanguageCodes: { text: false } }],
  ['no regions', 'en-US', 'en', { ignoreCountryCodes: { text: true } }],
])('the code of %s', (_, language, code, switches) =>
  expect(createLocalisation(switches).formatLanguageCode('text', language)).toBe(code),
);

const labels: [string, [language: string, label?: string], string, Switches?][] = [
  ['its own', ['en', 'Commentary'], 'Commentary'],
  ['the language where it has none', ['ger'], 'German'],
  ['the language where it is only its code', ['de', 'GER'], 'German'],
  [
    'its own for an unknown language',
    ['xx', 'Elvish'],
    'Elvish',
    { overrideLabels: { text: true } },
  ],
  ['the code for an unknown language without a label', ['xx'], 'xx'],
  ['"Unknown" where nothing is known', ['', ''], 'Unknown'],
  ['"Unknown" for an undetermined language', ['und'], 'Unknown'],
  [
    'the language in place of all labels',
    ['en', 'Main'],
    'English',
    { overrideLabels: { text: true } },
  ],
  [
    'the code if codes are not overridden',
    ['de', 'GER'],
    'GER',
    { overrideLabelsWithLanguageCode: { text: false } },
  ],
  ['the code if languages are not named', ['ger'], 'ger', { mapLanguageLabels: { text: false } }],
  [
    'a language without its region',
    ['pt-BR'],
    'Portuguese',
    { ignoreCountryCodesForLabels: { text: true } },
  ],
  ['another language for the viewer', ['en'], 'Englisch', { displayLanguage: { text: 'de' } }],
];
test.each(labels)('the label is %s', (_, [language, label], shown, switches) =>
  expect(createLocalisation(switches).formatLanguageLabel('text', language, label)).toBe(shown),
);

test.each([
  ['no names', undefined],
  [
    'no names of languages with a region',
    class {
      of = (code: string) => code;
    },
  ],
])('a browser that knows %s', (_, DisplayNames) => {
  vi.stubGlobal('Intl', { getCanonicalLocales: Intl.getCanonicalLocales, DisplayNames });
  const { formatLanguageLabel } = createLocalisation();
  expect(['de', 'en-US', 'xx'].map((code) => formatLanguageLabel('text', code))).toEqual([
    'German',
    'English (US)',
    'xx',
  ]);
});
