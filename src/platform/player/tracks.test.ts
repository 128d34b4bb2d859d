import { expect, test } from 'vitest';
import { listTracks, subtitlesWith } from './tracks';

const listed = (...languages: string[]) =>
  listTracks(
    languages.map((originalLanguage) => ({
      language: originalLanguage.toLowerCase(),
      originalLanguage,
      label: null,
      active: false,
    })),
  );

test('a track without a name has that of its language, as those write it who speak it', () => {
  expect(listed('fr-CA', 'JPN', 'pt_BR').map(({ label }) => label)).toEqual([
    'Français',
    '日本語',
    'Português',
  ]);
});

test.each([
  ['the codes of the platform and of the stream differ', 'ja', 'en-GB'],
  ['nobody knows the language', 'und', 'en-GB'],
  ['an audio language without a rule leaves them alone', 'de', undefined],
  ['a language that the stream does not have leaves them alone', 'ko', undefined],
])('subtitles follow the audio: %s', (_, audio, expected) => {
  const items = [
    { audio: 'JPN', subtitle: 'ENG' },
    { audio: 'UND', subtitle: 'ENG' },
    { audio: 'KOR', subtitle: 'FRA' },
  ];
  expect(subtitlesWith(audio, listed('de', 'en-GB'), { items })?.language).toBe(expected);
});
