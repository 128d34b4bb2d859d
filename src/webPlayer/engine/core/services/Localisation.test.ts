/*
 * Checks the language codes and track labels that `Localisation` produces. The cases are rows of a
 * table with a title, the input, the expected result and, where needed, the settings that differ
 * from the defaults. The last test replaces `Intl` to show that names come from the client's own
 * list when the browser offers none.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { DEFAULT_CONFIG } from '../../config/defaultConfig';
import type { PlayerConfigFragment } from '../config';
import { mergeAll } from '../merge';
import { Localisation } from './Localisation';

// Otherwise the replaced `Intl` would stay in place for whatever runs next in this file.
afterEach(() => vi.unstubAllGlobals());

type Switches = PlayerConfigFragment['localization'];

/**
 * Merging into the defaults lets a case name a single switch, such as `mapLanguageCodes.text`,
 * while the others keep their default values.
 */
const createLocalisation = (switches: Switches = {}) =>
  new Localisation(mergeAll(DEFAULT_CONFIG, { localization: switches }).localization);

test.each<[string, string, string, Switches?]>([
  ['a code with three letters', 'ger', 'de'],
  ['the other three-letter code of the same language', 'deu', 'de'],
  ['a code with an underscore', 'pt_br', 'pt-BR'],
  ['an empty code', '', ''],
  ['a name that is no code', 'CC1', 'CC1'],
  ['codes that are not mapped', 'ger', 'ger', { mapLanguageCodes: { text: false } }],
  ['regions that are ignored', 'en-US', 'en', { ignoreCountryCodes: { text: true } }],
])('`formatLanguageCode` with %s', (_, language, code, switches) =>
  expect(createLocalisation(switches).formatLanguageCode('text', language)).toBe(code),
);

/**
 * A label counts as a language code if it normalises to the same code as the language. "GER" and
 * "de" both become "de", so by default "German" is shown instead of "GER".
 */
const labels: [string, [language: string, label?: string], string, Switches?][] = [
  ['its own label', ['en', 'Commentary'], 'Commentary'],
  ['its language if it has no label', ['ger'], 'German'],
  ['its language if its label is only a language code', ['de', 'GER'], 'German'],
  [
    'its own label if its language is unknown',
    ['xx', 'Elvish'],
    'Elvish',
    { overrideLabels: { text: true } },
  ],
  ['its language code if it has no label and the language is unknown', ['xx'], 'xx'],
  ['"Unknown" if it has neither a language nor a label', ['', ''], 'Unknown'],
  ['"Unknown" if its language is undetermined', ['und'], 'Unknown'],
  [
    'its language if all labels are overridden',
    ['en', 'Main'],
    'English',
    { overrideLabels: { text: true } },
  ],
  [
    'a language code as its label if such labels are not overridden',
    ['de', 'GER'],
    'GER',
    { overrideLabelsWithLanguageCode: { text: false } },
  ],
  [
    'its language code if names of languages are disabled',
    ['ger'],
    'ger',
    { mapLanguageLabels: { text: false } },
  ],
  [
    'its language without the region if regions are ignored',
    ['pt-BR'],
    'Portuguese',
    { ignoreCountryCodesForLabels: { text: true } },
  ],
  [
    'the name of its language in the configured display language',
    ['en'],
    'Englisch',
    { displayLanguage: { text: 'de' } },
  ],
];
test.each(labels)('a track is displayed with %s', (_, [language, label], shown, switches) =>
  expect(createLocalisation(switches).formatLanguageLabel('text', language, label)).toBe(shown),
);

// Without `DisplayNames` the constructor call throws, and an `of` that returns the code itself
// counts as knowing no name. Both ways lead to the client's own list.
test.each([
  ['no names', undefined],
  [
    'no names of languages with a region',
    class {
      of = (code: string) => code;
    },
  ],
])('labels in a browser that knows %s', (_, DisplayNames) => {
  vi.stubGlobal('Intl', { getCanonicalLocales: Intl.getCanonicalLocales, DisplayNames });
  const { formatLanguageLabel } = createLocalisation();
  // Neither the browser nor the list has a name for "xx", so the code itself is the label.
  expect(['de', 'en-US', 'xx'].map((code) => formatLanguageLabel('text', code))).toEqual([
    'German',
    'English (US)',
    'xx',
  ]);
});
