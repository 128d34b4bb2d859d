import { call, race, take } from 'redux-saga/effects';
import type { Id } from '../content/model';
import type { AppAction, Creator } from '../core/actions';
import type { Handler } from '../core/workflows';
import { VideoActions } from './actions';

/**
 * Returns a function that wraps a handler so that it is cancelled by an action for the same playback
 * session.
 */
const cancelOn =
  ({ type }: Creator<{ sessionId: Id }>) =>
  <Request extends { sessionId?: Id }>(handler: Handler<Request>): Handler<Request> =>
    function* (action) {
      const isForSession = (other: AppAction) =>
        other.type === type &&
        (other.payload as { sessionId: Id }).sessionId === action.payload.sessionId;
      yield race([call(handler, action), take(isForSession)]);
    };

/**
 * Wraps a handler so that it is cancelled when the viewer leaves the player. Otherwise a late response
 * would restore the data of the ended session.
 */
export const untilSessionEnd = cancelOn(VideoActions.endVideoSession);

/** Wraps the handler of `updateVideoSessionRequest` so that `cancelVideoSessionUpdate` cancels it. */
export const untilUpdateCancelled = cancelOn(VideoActions.cancelVideoSessionUpdate);
