import { stringEnum } from '../../../foundation/stringEnum';
import { creators, type WithCallback } from '../core/actions';
import type { Failure } from '../core/failures';
import type { AccountProfile } from '../profile/actions';

export interface UserPreferences {
  audioLanguage: string;
  autoAdvance: boolean;
  hideSpoilers: boolean;
  /** A locale such as "en-US". */
  language: string;
  newsletterSubscription: boolean;
  notificationEmail: boolean;
  notificationLive: boolean;
  notificationPush: boolean;
  parentalLocked: boolean;
  parentalPin: string;
  personalizedAd: boolean;
  preferredMeasurementUnit: string;
  /** A locale such as "en-US", or the text "false" if subtitles are switched off. */
  subTitleLanguage: string;
  subTitles: boolean;
  videoSocial: boolean;
  videoMobileData: boolean;
}

/** Whether the viewer must enter a PIN to watch titles for adults. */
export const ParentalControlStatus = stringEnum('RESTRICTED', 'NON_RESTRICTED');
export type ParentalControlStatus = keyof typeof ParentalControlStatus;

export interface SessionTokens {
  authorisationToken?: string | null;
  refreshToken?: string | null;
}

export interface ParentalControlChange {
  pin: string;
  status: ParentalControlStatus;
  tokens?: SessionTokens;
}

const action = creators('Account');
export const AccountActions = {
  deleteAccountRequest: action<WithCallback | undefined>('DELETE_ACCOUNT_REQUEST'),
  deleteAccountSuccess: action('DELETE_ACCOUNT_SUCCESS'),
  deleteAccountFailure: action('DELETE_ACCOUNT_FAILURE'),

  fetchUserPreferencesRequest: action('FETCH_USER_PREFERENCES_REQUEST'),
  fetchUserPreferencesSuccess: action<Partial<UserPreferences>>('FETCH_USER_PREFERENCES_SUCCESS'),
  fetchUserPreferencesFailure: action('FETCH_USER_PREFERENCES_FAILURE'),
  updateUserPreferencesRequest: action<Partial<UserPreferences> & WithCallback>(
    'UPDATE_USER_PREFERENCES_REQUEST',
  ),
  updateUserPreferencesSuccess: action<Partial<UserPreferences>>('UPDATE_USER_PREFERENCES_SUCCESS'),
  updateUserPreferencesFailure: action('UPDATE_USER_PREFERENCES_FAILURE'),

  fetchAccountInformationRequest: action('FETCH_ACCOUNT_INFORMATION_REQUEST'),
  fetchAccountInformationSuccess: action<Partial<AccountProfile>>(
    'FETCH_ACCOUNT_INFORMATION_SUCCESS',
  ),
  fetchAccountInformationFailure: action('FETCH_ACCOUNT_INFORMATION_FAILURE'),

  pinLoginRequest: action<Required<WithCallback> & { [field: string]: unknown }>(
    'PIN_LOGIN_REQUEST',
  ),
  pinLoginSuccess: action('PIN_LOGIN_SUCCESS'),
  pinLoginFailure: action('PIN_LOGIN_FAILURE'),

  /**
   * Switches parental control on or off. After a success, the callback receives a new session token,
   * because the token contains what the viewer may watch.
   */
  updateParentalControlRequest: action<
    ParentalControlChange & {
      callback: (isDone: boolean, tokens?: SessionTokens, failure?: Failure) => void;
    }
  >('UPDATE_PARENTAL_CONTROL_REQUEST'),
  updateParentalControlSuccess: action('UPDATE_PARENTAL_CONTROL_SUCCESS'),
  updateParentalControlFailure: action('UPDATE_PARENTAL_CONTROL_FAILURE'),
  parentalControlForgottenPinRequest: action<WithCallback | undefined>(
    'PARENTAL_CONTROL_FORGOTTEN_PIN_REQUEST',
  ),
  parentalControlForgottenPinSuccess: action('PARENTAL_CONTROL_FORGOTTEN_PIN_SUCCESS'),
  parentalControlForgottenPinFailure: action('PARENTAL_CONTROL_FORGOTTEN_PIN_FAILURE'),
};
