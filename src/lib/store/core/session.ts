import type { Saga, Task } from 'redux-saga';
import { cancel, fork, take } from 'redux-saga/effects';
import type { TokenClaims } from '../../../foundation/storage';
import { creators } from './actions';
import { combineSagas } from './workflows';

const action = creators('Session');
/** Whose the client is, as the session's token says: only the owner of the session tells it. */
export const SessionActions = {
  /** Another account, or none: of the one before nothing is left. */
  accountChanged: action<TokenClaims | undefined>('ACCOUNT_CHANGED'),
  /** Another viewer of the same account. */
  profileChanged: action<TokenClaims | undefined>('PROFILE_CHANGED'),
  /** The same viewer with other rights. */
  claimsChanged: action<TokenClaims | undefined>('CLAIMS_CHANGED'),
};

const ACCOUNT = SessionActions.accountChanged.type;
const VIEWER = [ACCOUNT, SessionActions.profileChanged.type];

/** Begins again with each of these actions: what was on its way until then is dropped. */
const anewWith =
  (types: string | string[]) =>
  (workflows: Saga[]): Saga =>
    function* () {
      while (true) {
        const running: Task = yield fork(combineSagas(workflows));
        yield take(types);
        yield cancel(running);
      }
    };

/** For slices of an account: no answer for one shows up with the next. */
export const forEachAccount = anewWith(ACCOUNT);
/** For slices of one viewer. */
export const forEachViewer = anewWith(VIEWER);
