import { expect, test, vi } from 'vitest';
import type { RealmSettingsDocument } from '../../../../config/realmSettings';
import { $realm } from '../../../foundation/realm/service';
import type { UserProfile } from '../../../lib/store/userProfile/model';
import { ALERTS } from '../../../localisation/labelKeys';
import { Platform } from '../../../platform/Platform';
import { getErrorMessage, normalizeData } from './profileDraft';
import { fieldsOf } from './profileFields';

vi.mock('../../../navigation/navigator');

type Languages = [display: unknown, subtitles: unknown, audio: unknown];

test.each<[string, string, Partial<RealmSettingsDocument>, object | null, Languages]>([
  ['the language of the set', 'de_DE', {}, {}, ['de_DE', 'de_DE', 'de_DE']],
  ['that of another region', 'de_AT', {}, null, ['de_DE', 'de_DE', 'de_DE']],
  ["the realm's where there is no such", 'fi_FI', {}, {}, ['en_US', 'false', 'false']],
  [
    'what there are subtitles and sound in',
    'en_GB',
    { subtitleLanguages: ['de', 'en'], audioLanguages: ['ja'] },
    {},
    ['en_US', 'en', 'false'],
  ],
  [
    'what was chosen, also that there be none',
    'en_US',
    {},
    { language: 'ja_JP', subTitleLanguage: false, audioLanguage: 'false' },
    ['ja_JP', false, 'false'],
  ],
  [
    'nothing empty',
    'en_US',
    {},
    { language: '', subTitleLanguage: null },
    ['en_US', 'en_US', 'en_US'],
  ],
])('a profile speaks %s', (_, locale, realm, preferences, [language, subTitleLanguage, audio]) => {
  vi.spyOn(Platform, 'locale').mockReturnValue(locale);
  vi.spyOn($realm, 'dataRaw', 'get').mockReturnValue({ ...$realm.dataRaw, ...realm });
  const profile = normalizeData({ displayName: 'Theo', preferences } as UserProfile);
  expect(profile.displayName).toBe('Theo');
  expect(profile.preferences).toEqual({
    language,
    subTitleLanguage,
    audioLanguage: audio,
    subTitles: false,
    autoAdvance: false,
  });
});

test.each([
  ['', ALERTS.NAME_TOO_SHORT],
  ['   ', ALERTS.NAME_TOO_SHORT],
  ['Z', undefined],
  [` ${'Z'.repeat(64)} `, undefined],
  ['Z'.repeat(65), ALERTS.NAME_TOO_LONG],
  ['🦊'.repeat(33), ALERTS.NAME_TOO_LONG],
])('the name "%s": %s', (name, problem) => expect(getErrorMessage(name)).toBe(problem));

test.each([
  ['a new profile', {}, false],
  ['the main profile', { profileId: 'a', category: 'MAIN' }, false],
  ['any other profile', { profileId: 'a', category: 'SECONDARY' }, true],
] as const)('%s: can be deleted %s', (_, profile, canGo) => {
  const labels = fieldsOf({ ...normalizeData(), ...profile }).map(({ label }) => label);
  expect(labels.includes('deleteProfile')).toBe(canGo);
});

test.each([
  ['the one for them', { avatars: ['a', 'b'], defaultAvatar: 'b' }, 'b', true],
  ['else the first that nobody has', { avatars: ['a', 'b'], defaultAvatar: null }, 'b', true],
  ['or the first, once somebody has each', { avatars: ['a'] }, 'a', true],
  ['or none, where there is no choice', { avatars: null }, '', false],
])('the face of new profiles: %s', (_, profileConfiguration, avatar, hasChoice) => {
  const realm = { ...$realm.dataRaw, profileConfiguration } as RealmSettingsDocument;
  vi.spyOn($realm, 'dataRaw', 'get').mockReturnValue(realm);
  const profile = normalizeData(undefined, [{ avatar: 'a' } as UserProfile]);
  expect(profile.avatar).toBe(avatar);
  expect(fieldsOf(profile).some(({ label }) => label === 'avatar')).toBe(hasChoice);
});
