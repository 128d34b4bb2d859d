import { AccountSelectors } from '../../../lib/store/account/selectors';
import type { AppState } from '../../../lib/store/slices';
import { withoutEmpty } from '../../../lib/store/userProfile/changeProfile';
import type { ProfileDraft, ProfilePreferences } from '../../../lib/store/userProfile/model';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { getRealmDefaultLocale } from '../../../localisation/locales';
import { audioRealmOptions, findOption, findTextLanguage } from './languageOptions';

/**
 * Returns the preferences of the account, which apply where a profile has none of its own. The store
 * contains them merged with those of the current profile. For another profile, the preferences that the
 * current profile sets are therefore left out.
 */
function getAccountPreferences(state: AppState, profileId?: string): ProfilePreferences {
  const account = withoutEmpty(AccountSelectors.getUserPreferencesState(state).data);
  const current = UserProfileSelector.getCurrentUserProfile(state);
  if (!current || current.profileId === profileId) return account;
  const { autoAdvance: _, ...personal } = withoutEmpty(current.preferences ?? {});
  return Object.fromEntries(Object.entries(account).filter(([name]) => !(name in personal)));
}

/**
 * Returns the preferences that apply to a profile: its own, else those of the account, else the
 * client's defaults.
 */
export function getEffectivePreferences(
  state: AppState,
  { profileId, preferences }: ProfileDraft,
  deviceLocale: string,
): ProfilePreferences {
  const chosen = { ...getAccountPreferences(state, profileId), ...withoutEmpty(preferences) };
  const { language = findTextLanguage(deviceLocale) } = chosen;
  const audioLanguage = [language, getRealmDefaultLocale()].find((code) =>
    findOption(audioRealmOptions(), code),
  );
  return { audioLanguage, ...chosen, language };
}
