import { AccountSelectors } from '../../../lib/store/account/selectors';
import type { AppState } from '../../../lib/store/slices';
import { withoutEmpty } from '../../../lib/store/userProfile/changeProfile';
import type { ProfileDraft, ProfilePreferences } from '../../../lib/store/userProfile/model';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { getRealmDefaultLocale } from '../../../localisation/locales';
import { audioRealmOptions, findOption, findSpokenLanguage } from './languageOptions';

/**
 * Returns the preferences of the account that apply to this profile, too. Those in the store include
 * what the current viewer has chosen for themselves: another viewer's languages are left out.
 */
function sharedPreferences(state: AppState, profileId?: string): ProfilePreferences {
  const account = withoutEmpty(AccountSelectors.getUserPreferencesState(state).data);
  const current = UserProfileSelector.getCurrentUserProfile(state);
  if (!current || current.profileId === profileId) return account;
  const { autoAdvance: _, ...personal } = withoutEmpty(current.preferences ?? {});
  return Object.fromEntries(Object.entries(account).filter(([name]) => !(name in personal)));
}

/**
 * Returns what applies when this profile watches: its own preferences, else the account's, else what
 * the client does without any.
 */
export function getPreferencesInForce(
  state: AppState,
  { profileId, preferences }: ProfileDraft,
  deviceLocale: string,
): ProfilePreferences {
  const chosen = { ...sharedPreferences(state, profileId), ...withoutEmpty(preferences) };
  const { language = findSpokenLanguage(deviceLocale) } = chosen;
  const audioLanguage = [language, getRealmDefaultLocale()].find((code) =>
    findOption(audioRealmOptions(), code),
  );
  return { audioLanguage, ...chosen, language };
}
