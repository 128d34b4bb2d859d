import { $tokens } from '../../../foundation/tokens';
import { getIsoLang, isLanguage, localeToLanguageString } from '../../../localisation/locales';
import { storeChange } from '../core/recentChanges';
import { UserProfileApi } from '../userProfile/api';
import { changeProfile, withoutEmpty } from '../userProfile/changeProfile';
import { queueChange, readAfterChanges } from '../userProfile/changes';
import type { ProfilePreferences } from '../userProfile/model';
import type { UserPreferences } from './actions';
import { AccountApi, PREFERENCES } from './api';

type Preferences = Partial<UserPreferences>;

/**
 * Preferences that contain a language. Accounts store it as "en-US", profiles as "en_US". A language
 * that is switched off is "false" in accounts and false in profiles.
 */
const LANGUAGES = ['audioLanguage', 'language', 'subTitleLanguage'];

/** Converts the languages in the preferences. Other preferences and empty languages stay unchanged. */
const convertLanguages = (preferences: object, convert: (language: string) => string | false) =>
  Object.fromEntries(
    Object.entries(preferences).map(([name, value]) => [
      name,
      value !== '' && LANGUAGES.includes(name) ? convert(String(value)) : value,
    ]),
  );

const toAccountFormat = (preferences: ProfilePreferences): Preferences =>
  convertLanguages(withoutEmpty(preferences), localeToLanguageString);

const toProfileFormat = (preferences: Preferences): ProfilePreferences =>
  convertLanguages(preferences, (language) => isLanguage(language) && getIsoLang(language));

const logProfileFailure = (error: unknown) =>
  console.warn(
    'Failed to load or save the preferences of the profile; only those of the account apply',
    error,
  );

/**
 * Requests a profile, and retries once after a failure. Without the profile, the client would use the
 * language of the account.
 */
async function fetchProfileWithRetry(id: string, session: number) {
  const request = () => UserProfileApi.getProfile({ id, session });
  return request().catch(request);
}

const requestPreferences = (profileId?: string): Promise<Preferences> =>
  readAfterChanges(async (session) => {
    const [{ parsedData }, profile] = await Promise.all([
      AccountApi.getUserPreferences(session),
      profileId ? fetchProfileWithRetry(profileId, session).catch(logProfileFailure) : undefined,
    ]);
    return { ...parsedData, ...toAccountFormat(profile?.preferences ?? {}) };
  });

let pendingRequest: { session: number; answer: Promise<Preferences> } | undefined;

/**
 * Returns the preferences of the account, overridden by those of the profile. While a request of this
 * session is pending, further calls receive its result instead of sending another request.
 */
export function fetchPreferences(profileId?: string): Promise<Preferences> {
  const { session } = $tokens;
  if (pendingRequest?.session === session) return pendingRequest.answer;
  const newRequest = { session, answer: requestPreferences(profileId) };
  pendingRequest = newRequest;
  const clear = () => {
    if (pendingRequest === newRequest) pendingRequest = undefined;
  };
  newRequest.answer.then(clear, clear);
  return newRequest.answer;
}

/**
 * Saves preferences for the account and then for the profile, whose preferences override those of the
 * account. If the account can't be changed, the profile stays unchanged. A failure to change the
 * profile is only logged. `before` are the preferences that the changes replace.
 */
export const savePreferences = (changes: Preferences, before: Preferences, profileId?: string) =>
  queueChange(async (session) => {
    await AccountApi.updateUserPreferences(changes, session);
    // Don't remember the change for the next viewer. Remember it as a lasting one: a single older response
    // would restart the client in the previous language.
    if (session === $tokens.session)
      storeChange(before, changes, { key: PREFERENCES, isLasting: true });
    if (!profileId) return;
    const preferences = toProfileFormat(changes);
    try {
      await changeProfile({ id: profileId, session, preferences });
      // The service may already have changed the profile together with the account. `changeProfile` then
      // doesn't find the previous preferences, so remember them here. Also remember that the profile may have
      // had no language, because `before` then contains that of the account.
      for (const previous of [before, { ...before, language: '' }])
        storeChange({ profileId, preferences: toProfileFormat(previous) }, { preferences });
    } catch (error) {
      logProfileFailure(error);
    }
  });
