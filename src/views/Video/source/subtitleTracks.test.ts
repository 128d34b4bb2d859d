import { beforeEach, expect, test, vi } from 'vitest';
import { $realm } from '../../../foundation/realm/service';
import { Platform } from '../../../platform/Platform';
import { $authentication } from '../../../session/authentication';
import { getPreferredAudioTracks, getPreferredTextTrack, getSubtitleData } from './subtitleTracks';

const tracksIn = (...languages: string[]) =>
  languages.map((language) => ({ language, type: 'text/vtt' as const, uri: `${language}.vtt` }));

beforeEach(() => {
  Platform.setLocale('de_DE');
  $realm.dataRaw.defaultRealmLanguage = { language: 'en', region: 'US' };
});

const viewer = true;
const guest = false;
test.each([
  ['the language that they selected last', viewer, 'fr-FR', ['en-US', 'de-DE', 'fr-FR'], 'fr-FR'],
  [
    'the language of the tenant if their own is missing',
    viewer,
    'fr-FR',
    ['de-DE', 'en-US'],
    'en-US',
  ],
  ['none after they turned them off', viewer, 'false', ['de-DE', 'en-US'], ''],
  ['none before they have selected any', viewer, '', ['de-DE', 'en-US'], ''],
  ['the language of the client as a guest', guest, 'fr-FR', ['en-US', 'fr-FR', 'de-DE'], 'de-DE'],
  ['the language of the tenant as a guest', guest, undefined, ['fr-FR', 'en-US'], 'en-US'],
  ['none in a foreign language', guest, undefined, ['fr-FR'], ''],
])('subtitles for viewers: %s', (_, isLoggedIn, subTitleLanguage, languages, expected) => {
  vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(isLoggedIn);
  expect(getPreferredTextTrack(tracksIn(...languages), { subTitleLanguage })).toBe(expected);
});

test.each([
  ['fr-FR', ['fr-FR', 'de_DE', 'en-US']],
  ['false', ['de_DE', 'en-US']],
  ['', ['de_DE', 'en-US']],
])('with the preferred audio language "%s", the player tries %j', (audioLanguage, tracks) => {
  expect(getPreferredAudioTracks({ audioLanguage })).toEqual(tracks);
});

test('the player receives only subtitles in a format that it can read', () => {
  const subtitles = [
    { format: 'srt', language: 'en-US', url: 'en.srt' },
    { format: 'vtt', lang: 'fr-FR', language: 'French', url: 'fr.vtt' },
    { format: 'vtt', language: 'de-DE', url: 'de.vtt' },
  ];
  expect(getSubtitleData(subtitles)).toEqual([
    { language: 'fr-FR', type: 'text/vtt', uri: 'fr.vtt' },
    { language: 'de-DE', type: 'text/vtt', uri: 'de.vtt' },
  ]);
  expect(getSubtitleData(subtitles.slice(0, 1))).toEqual([]);
  expect(getSubtitleData(undefined)).toBeUndefined();
});
