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
  ['what they chose last', viewer, 'fr-FR', ['en-US', 'de-DE', 'fr-FR'], 'fr-FR'],
  ['those of the realm when their own are missing', viewer, 'fr-FR', ['de-DE', 'en-US'], 'en-US'],
  ['none after they switched them off', viewer, 'false', ['de-DE', 'en-US'], ''],
  ['none before they chose any', viewer, '', ['de-DE', 'en-US'], ''],
  ['those of the set as a guest', guest, 'fr-FR', ['en-US', 'fr-FR', 'de-DE'], 'de-DE'],
  ['those of the realm as a guest', guest, undefined, ['fr-FR', 'en-US'], 'en-US'],
  ['none in a foreign language', guest, undefined, ['fr-FR'], ''],
])('viewers start with %s', (_, isLoggedIn, subTitleLanguage, languages, expected) => {
  vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(isLoggedIn);
  expect(getPreferredTextTrack(tracksIn(...languages), { subTitleLanguage })).toBe(expected);
});

test.each([
  ['fr-FR', ['fr-FR', 'de_DE', 'en-US']],
  ['false', ['de_DE', 'en-US']],
  ['', ['de_DE', 'en-US']],
])('whoever prefers to hear "%s" hears the first of %j', (audioLanguage, tracks) => {
  expect(getPreferredAudioTracks({ audioLanguage })).toEqual(tracks);
});

test('only subtitles that the player can read reach it', () => {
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
