import type { Creator } from '../core/actions';
import type { Failure } from '../core/failures';
import { union } from '../core/lists';
import { merge } from '../core/merge';
import { on, reducerOf } from '../core/reducers';
import { UserProfileActions as Actions, type ProfileList } from './actions';
import {
  type UserProfile,
  UserProfileCategory,
  UserProfileFlow,
  UserProfilePinProtection,
} from './model';

const { PROTECTED, UNPROTECTED } = UserProfilePinProtection;

const idle = {
  isConfirmingPinReset: false,
  isCreating: false,
  isDeleting: false,
  isFetching: false,
  isResettingPin: false,
  isSettingPin: false,
  isSwitching: false,
  isUpdating: false,
};

export interface UserProfileState extends ProfileList, Record<keyof typeof idle, boolean> {
  error?: Failure;
  /** The PIN that the viewer last set or entered correctly, so that they needn't enter it again. */
  pin?: string;
}

export const INITIAL_STATE: UserProfileState = { ...idle, data: {}, ids: [] };

/**
 * Returns the reducer rules for the start, the success and the failure of a request. `flag` is the
 * field that is true while the request is pending.
 */
const requestRules = <Payload, Result>(
  flag: keyof typeof idle,
  [request, success, failure]: [Creator<Payload>, Creator<Result>, Creator<Failure>],
  change: (state: UserProfileState, result: Result) => Partial<UserProfileState>,
) => [
  on(request, (state: UserProfileState) => ({ ...state, error: undefined, [flag]: true })),
  on(success, (state: UserProfileState, result) => ({
    ...state,
    ...change(state, result),
    error: undefined,
    [flag]: false,
  })),
  on(failure, (state: UserProfileState, error) => ({ ...state, error, [flag]: false })),
];

const store = ({ data }: UserProfileState, profile: UserProfile) => ({
  ...data,
  [profile.profileId]: profile,
});

export const userProfileReducer = reducerOf<UserProfileState>(
  INITIAL_STATE,
  ...requestRules(
    'isCreating',
    [Actions.createProfileRequest, Actions.createProfileSuccess, Actions.createProfileFailure],
    (state, profile) => ({
      ids: union(state.ids, [profile.profileId]),
      data: store(state, profile),
    }),
  ),
  ...requestRules(
    'isUpdating',
    [Actions.updateProfileRequest, Actions.updateProfileSuccess, Actions.updateProfileFailure],
    ({ data, flow }, { id, ...fields }) => {
      const profile = merge(data[id] ?? ({} as UserProfile), fields);
      // Whether the main profile was saved. The service then no longer requires the viewer to complete
      // this profile.
      const isComplete = profile.category === UserProfileCategory.MAIN;
      return { data: { ...data, [id]: profile }, flow: isComplete ? UserProfileFlow.NONE : flow };
    },
  ),
  ...requestRules(
    'isDeleting',
    [Actions.deleteProfileRequest, Actions.deleteProfileSuccess, Actions.deleteProfileFailure],
    // Keep the deleted profile in `data`, because the editor still displays the profile while closing.
    ({ ids }, { id }) => ({ ids: ids.filter((other) => other !== id) }),
  ),
  ...requestRules(
    'isSwitching',
    [Actions.switchProfileRequest, Actions.switchProfileSuccess, Actions.switchProfileFailure],
    ({ pinProtection }, { pin }) => ({ pin: pinProtection === PROTECTED ? pin : undefined }),
  ),
  ...requestRules(
    'isSettingPin',
    [Actions.setPinRequest, Actions.setPinSuccess, Actions.setPinFailure],
    (_, { pin }) => ({ pin, pinProtection: pin ? PROTECTED : UNPROTECTED }),
  ),
  ...requestRules(
    'isResettingPin',
    [Actions.resetPinRequest, Actions.resetPinSuccess, Actions.resetPinFailure],
    () => ({ pin: undefined }),
  ),
  ...requestRules(
    'isConfirmingPinReset',
    [
      Actions.confirmResetPinRequest,
      Actions.confirmResetPinSuccess,
      Actions.confirmResetPinFailure,
    ],
    () => ({}),
  ),
  ...requestRules(
    'isFetching',
    [
      Actions.fetchProfileListRequest,
      Actions.fetchProfileListSuccess,
      Actions.fetchProfileListFailure,
    ],
    (_, { data, ids, flow, pinProtection }) => ({ data, ids, flow, pinProtection }),
  ),
  ...requestRules(
    'isFetching',
    [Actions.fetchProfileRequest, Actions.fetchProfileSuccess, Actions.fetchProfileFailure],
    (state, profile) => ({ data: store(state, profile) }),
  ),
  on(Actions.clearErrors, (state) => ({ ...state, error: undefined })),
  on(Actions.clearState, () => INITIAL_STATE),
);
