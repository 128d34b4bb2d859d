import { creators, type WithCallback } from '../core/actions';
import type { Failure } from '../core/failures';
import type {
  ProfileDraft,
  ProfileFields,
  UserProfile,
  UserProfileFlow,
  UserProfilePinProtection,
} from './model';

export interface ProfileList {
  data: Record<string, UserProfile | undefined>;
  /** Ids of the profiles, in the order in which they are displayed. */
  ids: string[];
  flow?: UserProfileFlow;
  pinProtection?: UserProfilePinProtection;
}

interface ById {
  id: string;
}

interface WithPin {
  pin?: string;
}

const action = creators('User Profile');
export const UserProfileActions = {
  createProfileRequest: action<ProfileDraft & WithCallback>('CREATE_REQUEST'),
  createProfileSuccess: action<UserProfile>('CREATE_SUCCESS'),
  createProfileFailure: action<Failure>('CREATE_FAILURE'),

  /** Changes only the given fields of a profile. */
  updateProfileRequest: action<ById & Partial<ProfileFields> & WithCallback>('UPDATE_REQUEST'),
  updateProfileSuccess: action<ById & Partial<UserProfile>>('UPDATE_SUCCESS'),
  updateProfileFailure: action<Failure>('UPDATE_FAILURE'),

  deleteProfileRequest: action<ById & WithCallback>('DELETE_REQUEST'),
  deleteProfileSuccess: action<ById>('DELETE_SUCCESS'),
  deleteProfileFailure: action<Failure>('DELETE_FAILURE'),

  /**
   * Switches to another profile. The callback receives a new session token, because the token contains
   * the current profile.
   */
  switchProfileRequest: action<
    ById & WithPin & { callback: (isDone: boolean, authToken: string) => void }
  >('SWITCH_REQUEST'),
  switchProfileSuccess: action<ById & WithPin>('SWITCH_SUCCESS'),
  switchProfileFailure: action<Failure>('SWITCH_FAILURE'),

  /** Sets the PIN that protects the profiles. Without `pin`, the profiles no longer require a PIN. */
  setPinRequest: action<
    WithPin & { callback?: (pin: string | undefined, isDone: boolean) => void }
  >('SET_PIN_REQUEST'),
  setPinSuccess: action<WithPin>('SET_PIN_SUCCESS'),
  setPinFailure: action<Failure>('SET_PIN_FAILURE'),

  resetPinRequest: action<WithCallback | undefined>('RESET_PIN_REQUEST'),
  resetPinSuccess: action('RESET_PIN_SUCCESS'),
  resetPinFailure: action<Failure>('RESET_PIN_FAILURE'),

  confirmResetPinRequest: action<{ code: string }>('CONFIRM_RESET_PIN_REQUEST'),
  confirmResetPinSuccess: action('CONFIRM_RESET_PIN_SUCCESS'),
  confirmResetPinFailure: action<Failure>('CONFIRM_RESET_PIN_FAILURE'),

  fetchProfileListRequest: action<WithCallback | undefined>('FETCH_LIST_REQUEST'),
  fetchProfileListSuccess: action<ProfileList>('FETCH_LIST_SUCCESS'),
  fetchProfileListFailure: action<Failure>('FETCH_LIST_FAILURE'),

  fetchProfileRequest: action<ById & WithCallback>('FETCH_REQUEST'),
  fetchProfileSuccess: action<UserProfile>('FETCH_SUCCESS'),
  fetchProfileFailure: action<Failure>('FETCH_FAILURE'),

  clearErrors: action('CLEAR_ERRORS'),
  clearState: action('CLEAR_STATE'),
};
