import { call, race, take } from 'redux-saga/effects';
import type { Id } from '../content/model';
import type { AppAction } from '../core/actions';
import type { Handler } from '../core/workflows';
import { VideoActions } from './actions';

const ending = (sessionId?: Id) => (action: AppAction) =>
  action.type === VideoActions.endVideoSession.type &&
  (action.payload as { sessionId: Id }).sessionId === sessionId;

/** Ends with the visit of the player that it is for: a late answer would bring back what was dropped. */
export const duringVisit = <Request extends { sessionId?: Id }>(
  work: Handler<Request>,
): Handler<Request> =>
  function* (action) {
    yield race([call(work, action), take(ending(action.payload.sessionId))]);
  };
