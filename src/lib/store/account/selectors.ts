import { AuthenticationProviderNames } from '../../../foundation/realm/vocabulary';
import { AuthenticationSelectors } from '../authentication/selectors';
import { selectorFactory } from '../core/selectors';
import type { AppState } from '../slices';
import type { ProfilePreferences } from '../userProfile/model';
import { UserProfileSelector } from '../userProfile/selectors';

/**
 * Sign-in providers that manage their accounts themselves. Such accounts can't be deleted in the
 * client.
 */
const externalProviders: (string | undefined)[] = [
  AuthenticationProviderNames.GENERIC_OAUTH,
  AuthenticationProviderNames.OPEN_ID,
];
const noPreferences: ProfilePreferences = {};

const getState = ({ account }: AppState) => account;
const getUserPreferencesState = (state: AppState) => getState(state).userPreferences;
const getUserLanguage = (state: AppState) => getUserPreferencesState(state).data.language;
const getAccountInformationState = (state: AppState) => getState(state).accountInformation;

/**
 * Returns the preferences of the current profile, or those of the account if the store doesn't contain
 * that profile.
 */
const getUserPreferences = (state: AppState): ProfilePreferences => {
  const profile = UserProfileSelector.getCurrentUserProfile(state);
  return profile ? (profile.preferences ?? noPreferences) : getUserPreferencesState(state).data;
};

const getAllowAccountDeletion = (state: AppState) =>
  !externalProviders.includes(AuthenticationSelectors.getSessionUser(state)?.ap?.apt);

const getNickname = (state: AppState) => {
  const { name } = getAccountInformationState(state).data;
  return name?.firstName || name?.fullName?.split(' ')[0];
};

export const AccountSelectors = {
  getState,
  getUserPreferencesState,
  getUserLanguage,
  getAccountInformationState,
  getUserPreferences,
  getAllowAccountDeletion,
  getNickname,
  makeGetState: selectorFactory(getState),
  makeGetUserPreferencesState: selectorFactory(getUserPreferencesState),
  makeGetUserLanguage: selectorFactory(getUserLanguage),
  makeGetAccountInformationState: selectorFactory(getAccountInformationState),
  makeGetUserPreferences: selectorFactory(getUserPreferences),
  makeGetallowAccountDeletion: selectorFactory(getAllowAccountDeletion),
  makeGetNickname: selectorFactory(getNickname),
};
