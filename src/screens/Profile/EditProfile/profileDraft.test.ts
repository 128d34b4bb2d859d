/*
 * Checks how the editor builds a profile draft, which preferences it displays and which fields and
 * name errors follow from them. Each table feeds its rows to one test body. Realm settings and the
 * device locale are replaced through spies before the draft is built, because `normalizeData`
 * reads both at the moment of the call. Store data is passed in as a plain state object instead.
 */
import { expect, test, vi } from 'vitest';
import type { RealmSettingsDocument } from '../../../../config/realmSettings';
import { $realm } from '../../../foundation/realm/service';
import { INITIAL_STATE } from '../../../lib/store/account/reducer';
import type { AppState } from '../../../lib/store/slices';
import type { UserProfile } from '../../../lib/store/userProfile/model';
import { ALERTS } from '../../../localisation/labelKeys';
import { Platform } from '../../../platform/Platform';
import { getEffectivePreferences } from './effectivePreferences';
import { getDraft, getErrorMessage, normalizeData } from './profileDraft';
import { fieldsOf } from './profileFields';

// Vitest hoists this call above the imports, so the modules loaded here already get the mocked
// navigator.
vi.mock('../../../navigation/navigator');

type Languages = [display: unknown, subtitles: unknown, audio: unknown];

// The string 'false' stands for no match in subtitles or audio, while the display language falls
// back to one that exists. In the last row, en_GB finds 'en' among the subtitles but nothing in
// ['ja'], hence 'en' and 'false'.
test.each<[string, string, Partial<RealmSettingsDocument>, Languages]>([
  ['the language of the device', 'de_DE', {}, ['de_DE', 'de_DE', 'de_DE']],
  ['the same language of another region', 'de_AT', {}, ['de_DE', 'de_DE', 'de_DE']],
  [
    "the realm's language if it doesn't offer that of the device",
    'fi_FI',
    {},
    ['en_US', 'false', 'false'],
  ],
  [
    'only languages that subtitles and audio offer',
    'en_GB',
    { subtitleLanguages: ['de', 'en'], audioLanguages: ['ja'] },
    ['en_US', 'en', 'false'],
  ],
])('a new profile gets %s', (_, locale, realm, [language, subTitleLanguage, audioLanguage]) => {
  vi.spyOn(Platform, 'locale').mockReturnValue(locale);
  // The current settings are read before the mocked value is set, so a row replaces just the
  // settings it names.
  vi.spyOn($realm, 'dataRaw', 'get').mockReturnValue({ ...$realm.dataRaw, ...realm });
  expect(normalizeData().preferences).toEqual({
    language,
    subTitleLanguage,
    audioLanguage,
    subTitles: false,
    autoAdvance: false,
  });
});

/**
 * The session below belongs to this profile. Its own `language` is why the account's de-DE must
 * not reach mila in the last row, whereas `autoAdvance` still does.
 */
const theo = { profileId: 'theo', preferences: { language: 'de_DE', autoAdvance: true } };
/**
 * With true here, the first row proves that a profile's own false wins over the account's value.
 */
const account = { ...INITIAL_STATE.userPreferences.data, autoAdvance: true };

// The columns are mila's preferences, the account's and the expected result. An empty string or
// null counts as no choice and lets the account's fr-FR through, but false is a choice and stays.
test.each<[string, object, object, object]>([
  [
    "the profile's own preferences, even if something is switched off",
    { language: 'ja_JP', subTitleLanguage: false, audioLanguage: 'en_US', autoAdvance: false },
    { ...account, subTitleLanguage: 'fr-FR' },
    { language: 'ja_JP', subTitleLanguage: false, audioLanguage: 'en_US', autoAdvance: false },
  ],
  [
    'the preferences of the account if the profile has none',
    { language: '', subTitleLanguage: null },
    { ...account, subTitleLanguage: 'fr-FR' },
    { language: 'en_US', subTitleLanguage: 'fr-FR', audioLanguage: 'en_US', autoAdvance: true },
  ],
  [
    'no language that only the current profile uses',
    {},
    { ...account, language: 'de-DE' },
    { language: 'en_US', audioLanguage: 'en_US', autoAdvance: true },
  ],
])('the editor displays %s', (_, preferences, data, expected) => {
  const mila = { profileId: 'mila', preferences } as UserProfile;
  // The empty `editProfile` leaves no unsaved changes to merge, so the draft shows what is stored
  // for mila.
  const state = {
    account: { userPreferences: { data } },
    authentication: { session: { user: { pro: { id: 'theo', tp: 'a' } } } },
    userProfile: { ids: ['theo', 'mila'], data: { theo, mila } },
    editProfile: {},
  } as unknown as AppState;
  const draft = getDraft(state, 'mila');
  // A partial match, so a row can omit values it isn't about, such as the subtitle language in the
  // last one.
  expect(getEffectivePreferences(state, draft, 'en_GB')).toMatchObject(expected);
});

// Length is counted after trimming and in UTF-16 units: 64 letters between two spaces pass, but 33
// foxes count as 66 and are too long.
test.each([
  ['', ALERTS.NAME_TOO_SHORT],
  ['   ', ALERTS.NAME_TOO_SHORT],
  ['Z', undefined],
  [` ${'Z'.repeat(64)} `, undefined],
  ['Z'.repeat(65), ALERTS.NAME_TOO_LONG],
  ['🦊'.repeat(33), ALERTS.NAME_TOO_LONG],
])('the error message for the name "%s" is %s', (name, problem) =>
  expect(getErrorMessage(name)).toBe(problem),
);

test.each([
  ['a new profile cannot be deleted', {}, false],
  ['the main profile cannot be deleted', { profileId: 'a', category: 'MAIN' }, false],
  ['any other profile can be deleted', { profileId: 'a', category: 'SECONDARY' }, true],
] as const)('%s', (_, profile, canBeDeleted) => {
  // The defaults have the category SECONDARY but no id, so in the first row the missing id alone
  // hides the button.
  const labels = fieldsOf({ ...normalizeData(), ...profile }).map(({ label }) => label);
  expect(labels.includes('deleteProfile')).toBe(canBeDeleted);
});

// The order is default, first unused, first of all, then an empty string. With 'a' taken by the
// existing profile, the second row yields 'b' and the third falls back to 'a'.
test.each([
  ["the realm's default avatar", { avatars: ['a', 'b'], defaultAvatar: 'b' }, 'b', true],
  [
    'the first avatar that no profile uses if there is no default',
    { avatars: ['a', 'b'], defaultAvatar: null },
    'b',
    true,
  ],
  ['the first avatar if all are in use', { avatars: ['a'] }, 'a', true],
  ['no avatar if the realm has none', { avatars: null }, '', false],
])('a new profile has %s', (_, profileConfiguration, avatar, hasChoice) => {
  const realm = { ...$realm.dataRaw, profileConfiguration } as RealmSettingsDocument;
  vi.spyOn($realm, 'dataRaw', 'get').mockReturnValue(realm);
  const profile = normalizeData(undefined, [{ avatar: 'a' } as UserProfile]);
  expect(profile.avatar).toBe(avatar);
  // `fieldsOf` reads the realm again, so the spy must still be in place here.
  expect(fieldsOf(profile).some(({ label }) => label === 'avatar')).toBe(hasChoice);
});
