import { call, race, take } from 'redux-saga/effects';
import type { Id } from '../content/model';
import type { AppAction } from '../core/actions';
import type { Handler } from '../core/workflows';
import { VideoActions } from './actions';

const isSessionEnd = (sessionId?: Id) => (action: AppAction) =>
  action.type === VideoActions.endVideoSession.type &&
  (action.payload as { sessionId: Id }).sessionId === sessionId;

/**
 * Wraps a handler so that it is cancelled when the viewer leaves the player. Otherwise a late response
 * would restore the data of the ended session.
 */
export const untilSessionEnd = <Request extends { sessionId?: Id }>(
  handler: Handler<Request>,
): Handler<Request> =>
  function* (action) {
    yield race([call(handler, action), take(isSessionEnd(action.payload.sessionId))]);
  };
