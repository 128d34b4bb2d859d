import { on, reducerOf } from '../core/reducers';
import { type AccountProfile, ProfileActions } from '../profile/actions';
import { AccountActions, type UserPreferences } from './actions';

interface Progress {
  isFetching: boolean;
  error: boolean;
}

interface Slot<Data> extends Progress {
  data: Data;
}

export interface AccountState {
  accountInformation: Slot<Partial<AccountProfile>>;
  deleteAccount: Progress;
  userPreferences: Slot<UserPreferences>;
  pinLogin: Progress;
}

const idle: Progress = { isFetching: false, error: false };

export const SECTION_INITIAL_STATE = { data: {}, ...idle };

export const INITIAL_STATE: AccountState = {
  accountInformation: SECTION_INITIAL_STATE,
  deleteAccount: idle,
  userPreferences: {
    data: {
      audioLanguage: '',
      autoAdvance: false,
      hideSpoilers: false,
      language: '',
      newsletterSubscription: true,
      notificationEmail: false,
      notificationLive: false,
      notificationPush: false,
      parentalLocked: false,
      parentalPin: '',
      personalizedAd: false,
      preferredMeasurementUnit: 'imperial',
      subTitleLanguage: '',
      subTitles: false,
      videoSocial: true,
      videoMobileData: false,
    },
    ...idle,
  },
  pinLogin: idle,
};

/**
 * Returns functions that update one part of the account's state when a request for that part begins,
 * succeeds or fails.
 */
const createUpdates = <Name extends 'accountInformation' | 'userPreferences'>(name: Name) => {
  type Data = AccountState[Name]['data'];
  const change = (state: AccountState, slot: Partial<Slot<Data>>): AccountState => ({
    ...state,
    [name]: { ...state[name], ...slot },
  });
  return {
    begin: (state: AccountState) => change(state, { isFetching: true, error: false }),
    fill: (state: AccountState, fields: Partial<Data>) =>
      change(state, { ...idle, data: { ...state[name].data, ...fields } }),
    fail: (state: AccountState) => change(state, { isFetching: false, error: true }),
  };
};
const preferences = createUpdates('userPreferences');
const information = createUpdates('accountInformation');

export const accountReducer = reducerOf<AccountState>(
  INITIAL_STATE,
  on(AccountActions.fetchUserPreferencesRequest, preferences.begin),
  on(AccountActions.fetchUserPreferencesSuccess, preferences.fill),
  on(AccountActions.fetchUserPreferencesFailure, preferences.fail),
  on(AccountActions.updateUserPreferencesRequest, preferences.begin),
  on(AccountActions.updateUserPreferencesSuccess, preferences.fill),
  on(AccountActions.updateUserPreferencesFailure, preferences.fail),
  on(AccountActions.fetchAccountInformationRequest, information.begin),
  on(AccountActions.fetchAccountInformationSuccess, information.fill),
  on(AccountActions.fetchAccountInformationFailure, information.fail),
  on(ProfileActions.resetProfile, () => INITIAL_STATE),
);
