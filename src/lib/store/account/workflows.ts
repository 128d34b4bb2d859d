import type { Saga } from 'redux-saga';
import { select } from 'redux-saga/effects';
import { AuthenticationSelectors } from '../authentication/selectors';
import { failureOf } from '../core/failures';
import { every, reportOutcome, workflow } from '../core/workflows';
import type { AppState } from '../slices';
import { AccountActions } from './actions';
import { AccountApi } from './api';
import { AccountSelectors } from './selectors';
import { fetchPreferences, savePreferences } from './viewerPreferences';

const getProfileId = (state: AppState) => AuthenticationSelectors.getSessionUser(state)?.pro?.id;

export const accountSagas: Saga[] = [
  every(AccountActions.deleteAccountRequest, {
    name: 'account:saga:handleDeleteAccountRequest',
    request: AccountApi.deleteAccount,
    success: () => AccountActions.deleteAccountSuccess(),
    failure: () => AccountActions.deleteAccountFailure(),
    ...reportOutcome,
  }),

  every(AccountActions.fetchAccountInformationRequest, {
    name: 'account:saga:handleFetchAccountInformation',
    request: AccountApi.getAccountInformation,
    success: AccountActions.fetchAccountInformationSuccess,
    failure: () => AccountActions.fetchAccountInformationFailure(),
  }),

  every(AccountActions.fetchUserPreferencesRequest, {
    request: (_, state) => fetchPreferences(getProfileId(state)),
    success: AccountActions.fetchUserPreferencesSuccess,
    failure: () => AccountActions.fetchUserPreferencesFailure(),
  }),

  every(AccountActions.updateUserPreferencesRequest, {
    name: 'account:saga:handleUpdateUserPreferencesRequest',
    request({ callback: _, ...changes }, state) {
      const { data: before } = AccountSelectors.getUserPreferencesState(state);
      return savePreferences(changes, before, getProfileId(state));
    },
    success: (_, { callback: __, ...changes }) =>
      AccountActions.updateUserPreferencesSuccess(changes),
    failure: () => AccountActions.updateUserPreferencesFailure(),
    ...reportOutcome,
  }),

  every(AccountActions.pinLoginRequest, {
    name: 'account:saga:handlePinLoginRequest',
    request({ callback: _, ...fields }, state) {
      const tokens = AuthenticationSelectors.getTokens(state);
      if (!tokens) throw new Error('The store contains no session tokens');
      return AccountApi.pinLogin({ ...fields, refreshToken: tokens.refreshToken });
    },
    success: () => AccountActions.pinLoginSuccess(),
    failure: () => AccountActions.pinLoginFailure(),
    ...reportOutcome,
  }),

  every(AccountActions.updateParentalControlRequest, function* (action) {
    const state: AppState = yield select();
    const storedTokens = AuthenticationSelectors.getTokens(state);
    // The new session token is written into this object. Copy the stored tokens, because objects in the
    // Redux store mustn't be changed.
    const tokens = action.payload.tokens ?? (storedTokens && { ...storedTokens });
    yield* workflow<typeof action.payload, void>({
      name: 'account:saga:handleUpdateParentalControlRequest',
      async request({ callback: _, ...change }) {
        const { authToken } = await AccountApi.updateParentalControl(change);
        if (!authToken || !tokens)
          throw new Error('The service sent no session token, or there is no session');
        tokens.authorisationToken = authToken;
      },
      success: () => AccountActions.updateParentalControlSuccess(),
      failure: () => AccountActions.updateParentalControlFailure(),
      onSuccess: ({ callback }) => callback(true, tokens),
      onFailure: ({ callback }, error) => callback(false, tokens, failureOf(error)),
    })(action);
  }),

  every(AccountActions.parentalControlForgottenPinRequest, {
    name: 'account:saga:handleParentalControlForgottenPinRequest',
    request: AccountApi.parentalControlForgottenPin,
    success: () => AccountActions.parentalControlForgottenPinSuccess(),
    failure: () => AccountActions.parentalControlForgottenPinFailure(),
    ...reportOutcome,
  }),
];
