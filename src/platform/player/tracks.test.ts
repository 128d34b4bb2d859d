import { expect, test } from 'vitest';
import { listSounds, listTracks, type SoundTrack, subtitlesWith } from './tracks';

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

const sound = { originalLanguage: null, label: null, active: false, mimeType: 'audio/mp4' };
const within = { ...sound, language: 'und', mimeType: 'video/mp2t', channelsCount: null };

test.each<[string, SoundTrack[], string[]]>([
  [
    'stereo and surround of one language are told apart',
    [
      { ...sound, language: 'en', channelsCount: 2 },
      { ...sound, language: 'en', channelsCount: 6 },
      { ...sound, language: 'de', channelsCount: 6 },
    ],
    ['English', 'English 5.1', 'Deutsch'],
  ],
  [
    'what comes with each quality of the picture is one, and has no name without a language',
    [within, { ...within, mimeType: 'video/mp4', channelsCount: 2, active: true }],
    [' ✓'],
  ],
])('%s', (_, tracks, expected) => {
  const listed = listSounds(tracks).map(({ label, isChosen }) => label + (isChosen ? ' ✓' : ''));
  expect(listed).toEqual(expected);
});

test.each([
  ['the codes of the service and of the stream differ', 'ja', 'en-GB'],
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
