import { useCallback, useRef, useState } from 'react';
import { useAskAgain } from '../../components/useAskAgain';
import type { AppAction, WithCallback } from '../../lib/store/core/actions';
import { isNotFound } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';

type Request = (callback: WithCallback['callback']) => AppAction;

interface Wanted {
  /** Undefined once it was answered, or when it is no use to send it again. */
  request?: Request;
  isFetching: boolean;
  /** Whether the service said that the requested thing doesn't exist. */
  isUnavailable: boolean;
}

const nothing: Wanted = { isFetching: false, isUnavailable: false };

/**
 * Sends a request until it is answered. A single request may fail, a device leaves standby before its network
 * is up, and the streams of an event arrive later than the event itself.
 */
export function usePersistentRequest() {
  const [{ request, isFetching, isUnavailable }, setWanted] = useState(nothing);

  const attempts = useRef(0);

  const send = useCallback((request: Request) => {
    const attempt = ++attempts.current;
    const settle: WithCallback['callback'] = (isDone, failure = {}) =>
      setWanted((wanted) => {
        if (wanted.request !== request || attempt !== attempts.current) return wanted;
        if (isDone) return nothing;
        return isNotFound(failure)
          ? { ...nothing, isUnavailable: true }
          : { ...wanted, isFetching: false };
      });
    setWanted((wanted) => ({ ...wanted, request, isFetching: true }));
    getStore()?.dispatch(request(settle));
  }, []);
  const [isErrorDue, restartDelay] = useAskAgain(
    { isMissing: request !== undefined, isFetching },
    () => request && send(request),
  );

  return {
    /** Whether to show an error. The request is retried meanwhile, unless the thing doesn't exist. */
    hasFailed: isUnavailable || isErrorDue,
    ask: useCallback(
      (request: Request) => {
        setWanted((wanted) => ({ ...wanted, isUnavailable: false }));
        restartDelay();
        send(request);
      },
      [send, restartDelay],
    ),
    stopAsking: useCallback(() => setWanted(nothing), []),
  };
}
