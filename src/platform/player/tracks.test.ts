import { expect, test } from 'vitest';
import { type AudioStreamTrack, findSubtitlesFor, listAudioTracks, listTracks } from './tracks';

const listed = (...languages: string[]) =>
  listTracks(
    languages.map((originalLanguage) => ({
      language: originalLanguage.toLowerCase(),
      originalLanguage,
      label: null,
      active: false,
    })),
  );

test('a track without a name is named after its language, in that language', () => {
  expect(
    listed('fr-CA', 'JPN', 'pt_BR', 'zh_Hant_TW', 'Director (EN)').map(({ label }) => label),
  ).toEqual(['Français', '日本語', 'Português', '中文', 'Director (EN)']);
});

const sound = { originalLanguage: null, label: null, active: false, mimeType: 'audio/mp4' };
const within = { ...sound, language: 'und', mimeType: 'video/mp2t', channelsCount: null };

test.each<[string, AudioStreamTrack[], string[]]>([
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
    'the audio tracks of several video qualities are combined, without a name if the language is unknown',
    [within, { ...within, mimeType: 'video/mp4', channelsCount: 2, active: true }],
    [' ✓'],
  ],
])('%s', (_, tracks, expected) => {
  const listed = listAudioTracks(tracks).map(
    ({ label, isChosen }) => label + (isChosen ? ' ✓' : ''),
  );
  expect(listed).toEqual(expected);
});

test.each([
  ['the codes of the service and of the stream differ', 'ja', 'en-GB'],
  ['the language is unknown', 'und', 'en-GB'],
  ['an audio language without a rule does not change them', 'de', undefined],
  ['a language that the stream does not have does not change them', 'ko', undefined],
])('subtitles follow the audio: %s', (_, audio, expected) => {
  const items = [
    { audio: 'JPN', subtitle: 'ENG' },
    { audio: 'UND', subtitle: 'ENG' },
    { audio: 'KOR', subtitle: 'FRA' },
  ];
  expect(findSubtitlesFor(audio, listed('de', 'en-GB'), { items })?.language).toBe(expected);
});
