import type { Saga, Task } from 'redux-saga';
import { cancel, fork, take } from 'redux-saga/effects';
import type { TokenClaims } from '../../../foundation/storage';
import { creators } from './actions';
import { combineSagas } from './workflows';

const action = creators('Session');
/**
 * Dispatched only by the authentication service, when the viewer or their rights may have changed. The
 * payload contains the claims of the current session token.
 */
export const SessionActions = {
  /**
   * Dispatched when the session belongs to another viewer, for example after signing in or out. Clears
   * all slices except those of the device.
   */
  accountChanged: action<TokenClaims | undefined>('ACCOUNT_CHANGED'),
  /**
   * Dispatched when the viewer has switched to another profile of the same account. Clears the slices
   * of the previous profile.
   */
  profileChanged: action<TokenClaims | undefined>('PROFILE_CHANGED'),
  /**
   * Updates the claims of the same viewer, for example after a purchase has changed their rights. Also
   * dispatched at start-up. Clears no slice.
   */
  claimsChanged: action<TokenClaims | undefined>('CLAIMS_CHANGED'),
};

const ACCOUNT = SessionActions.accountChanged.type;
const ACCOUNT_OR_PROFILE = [ACCOUNT, SessionActions.profileChanged.type];

/**
 * Returns a function that combines sagas into one. The combined saga restarts when an action of the
 * given types is dispatched, so that pending responses are ignored.
 */
const restartOn =
  (types: string | string[]) =>
  (workflows: Saga[]): Saga =>
    function* () {
      while (true) {
        const running: Task = yield fork(combineSagas(workflows));
        yield take(types);
        yield cancel(running);
      }
    };

/**
 * Restarts sagas when the account changes, so that no response for the previous account reaches the
 * store.
 */
export const forEachAccount = restartOn(ACCOUNT);
/**
 * Restarts sagas when the account or the profile changes, so that no response for the previous viewer
 * reaches the store.
 */
export const forEachViewer = restartOn(ACCOUNT_OR_PROFILE);
