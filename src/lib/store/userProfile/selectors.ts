import { weakMapMemoize } from 'reselect';
import { AuthenticationSelectors } from '../authentication/selectors';
import { selectorFactory } from '../core/selectors';
import type { AppState } from '../slices';
import { UserProfilePinProtection } from './model';
import type { UserProfileState } from './reducer';

/**
 * Returns the profiles in display order. The result is the same array until a profile or the order
 * changes, so that components don't render again.
 */
const selectProfiles = weakMapMemoize(
  (ids: UserProfileState['ids'], profiles: UserProfileState['data']) =>
    ids.flatMap((id) => profiles[id] ?? []),
);

const getState = ({ userProfile }: AppState) => userProfile;
const getUserProfileList = (state: AppState) => {
  const { ids, data } = getState(state);
  return selectProfiles(ids, data);
};
const getProfileById = (state: AppState, id?: string) =>
  id ? getState(state).data[id] : undefined;
const getCurrentUserProfile = (state: AppState) =>
  getProfileById(state, AuthenticationSelectors.getSessionUser(state)?.pro?.id);
const getIsPinProtected = (state: AppState) =>
  getState(state).pinProtection === UserProfilePinProtection.PROTECTED;

export const UserProfileSelector = {
  getState,
  getUserProfileList,
  getProfileById,
  getCurrentUserProfile,
  getIsPinProtected,
  makeGetState: selectorFactory(getState),
  makeGetUserProfileList: selectorFactory(getUserProfileList),
  makeGetProfileById: selectorFactory(getProfileById),
  makeGetCurrentUserProfile: selectorFactory(getCurrentUserProfile),
  makeGetIsPinProtected: selectorFactory(getIsPinProtected),
};
