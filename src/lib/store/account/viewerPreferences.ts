import { $tokens } from '../../../foundation/tokens';
import { getIsoLang, isLanguage, localeToLanguageString } from '../../../localisation/locales';
import { UserProfileApi } from '../userProfile/api';
import type { ProfilePreferences } from '../userProfile/model';
import type { UserPreferences } from './actions';
import { AccountApi } from './api';

type Preferences = Partial<UserPreferences>;

/** Accounts write "en-US", and "false" for one that is switched off; profiles write "en_US" and false. */
const LANGUAGES = ['audioLanguage', 'language', 'subTitleLanguage'];

/** Leaves out what is not set, and writes the languages in the other way. */
const rewrite = (preferences: object, write: (language: string) => string | false) =>
  Object.fromEntries(
    Object.entries(preferences)
      .filter(([, value]) => value !== '' && value !== null)
      .map(([name, value]) => [name, LANGUAGES.includes(name) ? write(String(value)) : value]),
  );

const asAccount = (preferences: ProfilePreferences): Preferences =>
  rewrite(preferences, localeToLanguageString);

const asProfile = (preferences: object): ProfilePreferences =>
  rewrite(preferences, (language) => isLanguage(language) && getIsoLang(language));

const reportFailure = (error: unknown) =>
  console.warn('Only the preferences of the account are in force', error);

async function ask(profileId?: string): Promise<Preferences> {
  const [{ parsedData }, profile] = await Promise.all([
    AccountApi.getUserPreferences(),
    profileId ? UserProfileApi.getProfile({ id: profileId }).catch(reportFailure) : undefined,
  ]);
  return { ...parsedData, ...asAccount(profile?.preferences ?? {}) };
}

let onItsWay: { session: number; answer: Promise<Preferences> } | undefined;

/**
 * What somebody prefers who watches as this profile: its own preferences, then the account's. Whoever
 * asks again before the answer has come gets the same one: a second request would only come later.
 */
export function fetchPreferences(profileId?: string): Promise<Preferences> {
  const { session } = $tokens;
  if (onItsWay?.session === session) return onItsWay.answer;
  const asked = { session, answer: ask(profileId) };
  onItsWay = asked;
  const forget = () => {
    if (onItsWay === asked) onItsWay = undefined;
  };
  asked.answer.then(forget, forget);
  return asked.answer;
}

async function saveInProfile(id: string, changes: Preferences) {
  const profile = await UserProfileApi.getProfile({ id });
  const preferences = asProfile({ ...profile.preferences, ...changes });
  await UserProfileApi.updateProfile({ ...profile, id, preferences });
}

/** Saves them where they were found, so that no older value of the profile wins. */
export async function savePreferences(changes: Preferences, profileId?: string) {
  await Promise.all([
    AccountApi.updateUserPreferences(changes),
    profileId && saveInProfile(profileId, changes).catch(reportFailure),
  ]);
}
