import { useCallback, useRef, useState } from 'react';
import { useRetry } from '../../components/useRetry';
import type { AppAction, WithCallback } from '../../lib/store/core/actions';
import { isNotFound } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';

type Request = (callback: WithCallback['callback']) => AppAction;

interface RequestState {
  /**
   * The request to repeat. Undefined if it has succeeded or was cancelled, or if the requested item
   * doesn't exist.
   */
  request?: Request;
  isFetching: boolean;
  /** Whether the service has responded, but doesn't have the requested streams yet. */
  isComing: boolean;
  /** Whether the service responded that the requested item doesn't exist. */
  isUnavailable: boolean;
}

const idle: RequestState = { isFetching: false, isComing: false, isUnavailable: false };

/**
 * Sends a request and repeats it until it succeeds, or until the service responds that the item doesn't
 * exist. The first requests may fail if the device has just left standby. `isAwaited` tells whether the
 * service may not have the streams of the item yet, because the event is just beginning.
 */
export function usePersistentRequest(isAwaited: boolean) {
  const [{ request, isFetching, isUnavailable, ...state }, setState] = useState(idle);
  const isComing = isAwaited && state.isComing;

  const attempts = useRef(0);

  const send = useCallback((request: Request) => {
    const attempt = ++attempts.current;
    const handleResult: WithCallback['callback'] = (isSuccessful, failure) =>
      setState((state) => {
        if (state.request !== request || attempt !== attempts.current) return state;
        if (isSuccessful) return idle;
        return failure && isNotFound(failure)
          ? { ...idle, isUnavailable: true }
          : { ...state, isFetching: false, isComing: !failure };
      });
    setState((state) => ({ ...state, request, isFetching: true }));
    getStore()?.dispatch(request(handleResult));
  }, []);
  const [isErrorDue, restartDelay] = useRetry(
    { isMissing: request !== undefined, isFetching, isComing },
    () => request && send(request),
  );

  return {
    /** Whether to show an error. The request may still be repeated in the background. */
    hasFailed: isUnavailable || isErrorDue,
    isComing,
    sendRequest: useCallback(
      (request: Request) => {
        setState((state) => ({ ...state, isComing: false, isUnavailable: false }));
        restartDelay();
        send(request);
      },
      [send, restartDelay],
    ),
    cancelRequest: useCallback(() => setState(idle), []),
  };
}
