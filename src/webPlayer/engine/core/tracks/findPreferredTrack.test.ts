import { expect, test } from 'vitest';
import { findPreferredTrack } from './findPreferredTrack';

const tracks = [
  { id: 0, label: 'English', lang: 'en-GB' },
  { id: 1, label: 'Commentary', lang: 'en-GB' },
  { id: 2, label: 'Deutsch', lang: 'de' },
];

test.each([
  [
    'several preferences, of which the first one has no track',
    [{ lang: 'fr' }, { lang: 'ger' }, { lang: 'en-GB' }],
    2,
  ],
  ['a language without a region', [{ lang: 'en' }], 0],
  ['another region', [{ lang: 'en-US' }], undefined],
  ['two criteria', [{ lang: 'en', label: 'Commentary' }], 1],
])('the preferred track with %s', (_, preferences, id) =>
  expect(findPreferredTrack(tracks, preferences)?.id).toBe(id),
);
