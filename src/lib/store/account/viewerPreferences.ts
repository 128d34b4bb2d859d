import { $tokens } from '../../../foundation/tokens';
import { getIsoLang, isLanguage, localeToLanguageString } from '../../../localisation/locales';
import { UserProfileApi } from '../userProfile/api';
import { changeProfile, withoutEmpty } from '../userProfile/changeProfile';
import { changeInTurn, readAfterChanges } from '../userProfile/changes';
import type { ProfilePreferences } from '../userProfile/model';
import type { UserPreferences } from './actions';
import { AccountApi } from './api';

type Preferences = Partial<UserPreferences>;

/** Accounts write "en-US", and "false" for one that is switched off; profiles write "en_US" and false. */
const LANGUAGES = ['audioLanguage', 'language', 'subTitleLanguage'];

/** Writes the languages in the other way. An empty one stays empty. */
const rewrite = (preferences: object, write: (language: string) => string | false) =>
  Object.fromEntries(
    Object.entries(preferences).map(([name, value]) => [
      name,
      value !== '' && LANGUAGES.includes(name) ? write(String(value)) : value,
    ]),
  );

const asAccount = (preferences: ProfilePreferences): Preferences =>
  rewrite(withoutEmpty(preferences), localeToLanguageString);

const asProfile = (preferences: Preferences): ProfilePreferences =>
  rewrite(preferences, (language) => isLanguage(language) && getIsoLang(language));

const reportFailure = (error: unknown) =>
  console.warn('Only the preferences of the account are in force', error);

/** Retries once, since without the profile its viewer gets the language of the account. */
async function readProfile(id: string, session: number) {
  const request = () => UserProfileApi.getProfile({ id, session });
  return request().catch(request);
}

const ask = (profileId?: string): Promise<Preferences> =>
  readAfterChanges(async (session) => {
    const [{ parsedData }, profile] = await Promise.all([
      AccountApi.getUserPreferences(session),
      profileId ? readProfile(profileId, session).catch(reportFailure) : undefined,
    ]);
    return { ...parsedData, ...asAccount(profile?.preferences ?? {}) };
  });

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

/**
 * Saves preferences of the account and then of the profile in use, so that no older value of the profile
 * overrides them. If the account rejects them, the profile keeps its own.
 */
export const savePreferences = (changes: Preferences, profileId?: string) =>
  changeInTurn(async (session) => {
    await AccountApi.updateUserPreferences(changes, session);
    if (!profileId) return;
    const preferences = asProfile(changes);
    await changeProfile({ id: profileId, session, preferences }).catch(reportFailure);
  });
