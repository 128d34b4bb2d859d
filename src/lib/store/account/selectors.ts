import { AuthenticationProviderNames } from '../../../foundation/realm/vocabulary';
import { AuthenticationSelectors } from '../authentication/selectors';
import { selectorFactory } from '../core/selectors';
import type { AppState } from '../slices';
import type { ProfilePreferences } from '../userProfile/model';
import { UserProfileSelector } from '../userProfile/selectors';

/** Whoever signs in with these has the account elsewhere. */
const foreignProviders: (string | undefined)[] = [
  AuthenticationProviderNames.GENERIC_OAUTH,
  AuthenticationProviderNames.OPEN_ID,
];
const noPreferences: ProfilePreferences = {};

const getState = ({ account }: AppState) => account;
const getUserPreferencesState = (state: AppState) => getState(state).userPreferences;
const getUserLanguage = (state: AppState) => getUserPreferencesState(state).data.language;
const getAccountInformationState = (state: AppState) => getState(state).accountInformation;

/** Those of the viewer profile in use, or the account's where there is none. */
const getUserPreferences = (state: AppState): ProfilePreferences => {
  const profile = UserProfileSelector.getCurrentUserProfile(state);
  return profile ? (profile.preferences ?? noPreferences) : getUserPreferencesState(state).data;
};

const getAllowAccountDeletion = (state: AppState) =>
  !foreignProviders.includes(AuthenticationSelectors.getSessionUser(state)?.ap?.apt);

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
