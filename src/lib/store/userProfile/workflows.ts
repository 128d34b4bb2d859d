import type { Saga } from 'redux-saga';
import { claimsOf } from '../../../foundation/storage';
import { $tokens } from '../../../foundation/tokens';
import { withoutNulls } from '../../../foundation/withoutNulls';
import { AuthenticationSelectors } from '../authentication/selectors';
import { SessionProfileTypes } from '../authentication/vocabulary';
import { failureOf } from '../core/failures';
import { storeEntry } from '../core/recentChanges';
import { every, reportOutcome } from '../core/workflows';
import { UserProfileActions as Actions, type ProfileList } from './actions';
import { PROFILES, type ProfileListAnswer, UserProfileApi } from './api';
import { changeProfile } from './changeProfile';
import { queueChange, readAfterChanges } from './changes';
import { UserProfileCategory } from './model';

const { MAIN, SECONDARY } = UserProfileCategory;

/** Converts the service's list of profiles to the format of the store, with the main profile first. */
export function normaliseProfileListData(answer: ProfileListAnswer): ProfileList {
  const { items: profiles, flow, pinProtection } = withoutNulls(answer);
  if (!profiles) throw new Error('The service did not send the profiles');
  const isMain = ({ category }: (typeof profiles)[number]) => category === MAIN;
  const inOrder = [...profiles.filter(isMain), ...profiles.filter((one) => !isMain(one))];
  return {
    ids: inOrder.map(({ profileId }) => profileId),
    data: Object.fromEntries(profiles.map((profile) => [profile.profileId, profile])),
    flow,
    pinProtection,
  };
}

/**
 * Whether a session token belongs to a child's profile. The service opens these profiles with any PIN,
 * so such a token doesn't prove that the viewer knows the PIN.
 */
export const isChildSession = (authToken: string) =>
  claimsOf(authToken).pro?.tp === SessionProfileTypes.CHILD;

export const userProfileSagas: Saga[] = [
  every(Actions.fetchProfileListRequest, {
    name: 'userProfile:saga:handleFetchProfileListRequest',
    subject: () => 'profiles',
    request: () => readAfterChanges(UserProfileApi.getProfileList),
    success: (answer) => Actions.fetchProfileListSuccess(normaliseProfileListData(answer)),
    failure: (error) => Actions.fetchProfileListFailure(failureOf(error)),
    ...reportOutcome,
  }),

  every(Actions.fetchProfileRequest, {
    name: 'userProfile:saga:handleFetchProfileRequest',
    subject: ({ id }) => `profile ${id}`,
    request: ({ id }) => readAfterChanges((session) => UserProfileApi.getProfile({ id, session })),
    success: Actions.fetchProfileSuccess,
    failure: (error) => Actions.fetchProfileFailure(failureOf(error)),
    ...reportOutcome,
  }),

  every(Actions.createProfileRequest, {
    name: 'userProfile:saga:handleCreateUserProfileRequest',
    request: ({ callback: _, ...profile }, state) =>
      queueChange(async (session) => {
        const { id } = await UserProfileApi.createProfile({ ...profile, session });
        const created = {
          ...profile,
          accountId: profile.accountId ?? AuthenticationSelectors.getSessionUser(state)?.sub,
          category: SECONDARY,
          profileId: id,
        };
        // Another account may have signed in meanwhile.
        if (session === $tokens.session) storeEntry(PROFILES, created, true);
        return created;
      }),
    success: Actions.createProfileSuccess,
    failure: (error) => Actions.createProfileFailure(failureOf(error)),
    ...reportOutcome,
  }),

  every(Actions.updateProfileRequest, {
    name: 'userProfile:saga:handleUpdateUserProfileRequest',
    request: ({ callback: _, ...change }) =>
      queueChange((session) => changeProfile({ ...change, session })),
    success: (profile, { id }) => Actions.updateProfileSuccess({ ...profile, id }),
    failure: (error) => Actions.updateProfileFailure(failureOf(error)),
    ...reportOutcome,
  }),

  every(Actions.deleteProfileRequest, {
    name: 'userProfile:saga:handleDeleteUserProfileRequest',
    request: ({ id }) =>
      queueChange(async (session) => {
        await UserProfileApi.deleteProfile({ id, session });
        storeEntry(PROFILES, { profileId: id }, false);
      }),
    success: (_, { id }) => Actions.deleteProfileSuccess({ id }),
    failure: (error) => Actions.deleteProfileFailure(failureOf(error)),
    ...reportOutcome,
  }),

  every(Actions.switchProfileRequest, {
    name: 'userProfile:saga:handleSwitchUserProfileRequest',
    async request(request) {
      const { authToken } = await UserProfileApi.switchProfile(request);
      if (!authToken) throw new Error('The service sent no session token for the profile');
      return authToken;
    },
    success: (authToken, { id, pin }) =>
      Actions.switchProfileSuccess({ id, pin: isChildSession(authToken) ? undefined : pin }),
    failure: (error) => Actions.switchProfileFailure(failureOf(error)),
    onSuccess: ({ callback }, authToken) => callback(true, authToken),
    onFailure: ({ callback }) => callback(false, ''),
  }),

  every(Actions.setPinRequest, {
    name: 'userProfile:saga:handleSetPinRequest',
    request: ({ pin }) => queueChange((session) => UserProfileApi.setAccountPin({ pin, session })),
    success: (_, { pin }) => Actions.setPinSuccess({ pin }),
    failure: (error) => Actions.setPinFailure(failureOf(error)),
    onSuccess: ({ callback, pin }) => callback?.(pin, true),
    onFailure: ({ callback, pin }) => callback?.(pin, false),
  }),

  every(Actions.resetPinRequest, {
    name: 'userProfile:saga:handleResetPin',
    request: UserProfileApi.resetPin,
    success: () => Actions.resetPinSuccess(),
    failure: (error) => Actions.resetPinFailure(failureOf(error)),
    ...reportOutcome,
  }),

  every(Actions.confirmResetPinRequest, {
    name: 'userProfile:saga:handleConfirmPinReset',
    request: UserProfileApi.confirmResetPin,
    success: () => Actions.confirmResetPinSuccess(),
    failure: (error) => Actions.confirmResetPinFailure(failureOf(error)),
  }),
];
