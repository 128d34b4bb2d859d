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
  /** The PIN that the viewer last proved to know, while the profiles are protected. */
  pin?: string;
}

export const INITIAL_STATE: UserProfileState = { ...idle, data: {}, ids: [] };

/** A request raises its flag, its outcome lowers it, and only a failure leaves an error behind. */
const request = <Asked, Given>(
  flag: keyof typeof idle,
  [asked, done, failed]: [Creator<Asked>, Creator<Given>, Creator<Failure>],
  change: (state: UserProfileState, given: Given) => Partial<UserProfileState>,
) => [
  on(asked, (state: UserProfileState) => ({ ...state, error: undefined, [flag]: true })),
  on(done, (state: UserProfileState, given) => ({
    ...state,
    ...change(state, given),
    error: undefined,
    [flag]: false,
  })),
  on(failed, (state: UserProfileState, error) => ({ ...state, error, [flag]: false })),
];

const store = ({ data }: UserProfileState, profile: UserProfile) => ({
  ...data,
  [profile.profileId]: profile,
});

export const userProfileReducer = reducerOf<UserProfileState>(
  INITIAL_STATE,
  ...request(
    'isCreating',
    [Actions.createProfileRequest, Actions.createProfileSuccess, Actions.createProfileFailure],
    (state, profile) => ({
      ids: union(state.ids, [profile.profileId]),
      data: store(state, profile),
    }),
  ),
  ...request(
    'isUpdating',
    [Actions.updateProfileRequest, Actions.updateProfileSuccess, Actions.updateProfileFailure],
    ({ data, flow }, { id, ...fields }) => {
      const profile = merge(data[id] ?? ({} as UserProfile), fields);
      // With the main profile, the account is complete.
      const isComplete = profile.category === UserProfileCategory.MAIN;
      return { data: { ...data, [id]: profile }, flow: isComplete ? UserProfileFlow.NONE : flow };
    },
  ),
  ...request(
    'isDeleting',
    [Actions.deleteProfileRequest, Actions.deleteProfileSuccess, Actions.deleteProfileFailure],
    // The record stays: the editor still shows it while it closes.
    ({ ids }, { id }) => ({ ids: ids.filter((other) => other !== id) }),
  ),
  ...request(
    'isSwitching',
    [Actions.switchProfileRequest, Actions.switchProfileSuccess, Actions.switchProfileFailure],
    ({ pinProtection }, { pin }) => ({ pin: pinProtection === PROTECTED ? pin : undefined }),
  ),
  ...request(
    'isSettingPin',
    [Actions.setPinRequest, Actions.setPinSuccess, Actions.setPinFailure],
    (_, { pin }) => ({ pin, pinProtection: pin ? PROTECTED : UNPROTECTED }),
  ),
  ...request(
    'isResettingPin',
    [Actions.resetPinRequest, Actions.resetPinSuccess, Actions.resetPinFailure],
    () => ({ pin: undefined }),
  ),
  ...request(
    'isConfirmingPinReset',
    [
      Actions.confirmResetPinRequest,
      Actions.confirmResetPinSuccess,
      Actions.confirmResetPinFailure,
    ],
    () => ({}),
  ),
  ...request(
    'isFetching',
    [
      Actions.fetchProfileListRequest,
      Actions.fetchProfileListSuccess,
      Actions.fetchProfileListFailure,
    ],
    (_, { data, ids, flow, pinProtection }) => ({ data, ids, flow, pinProtection }),
  ),
  ...request(
    'isFetching',
    [Actions.fetchProfileRequest, Actions.fetchProfileSuccess, Actions.fetchProfileFailure],
    (state, profile) => ({ data: store(state, profile) }),
  ),
  on(Actions.clearErrors, (state) => ({ ...state, error: undefined })),
  on(Actions.clearState, () => INITIAL_STATE),
);
