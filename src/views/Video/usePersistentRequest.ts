import { useCallback, useState } from 'react';
import { useAskAgain } from '../../components/useAskAgain';
import type { AppAction, Asker } from '../../lib/store/core/actions';
import { isGone } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';

/** After so many failures the viewer is told. */
const TRIES = 5;

type Request = (callback: Asker['callback']) => AppAction;

interface Wanted {
  /** Nothing once there is an answer, or when there will be none. */
  request?: Request;
  isFetching: boolean;
  failures: number;
  /** The viewer is told, also while it is asked for again. */
  hasFailed: boolean;
}

const nothing: Wanted = { isFetching: false, failures: 0, hasFailed: false };

/**
 * Asks until there is an answer: one request may fail, a set wakes up before its network, and the
 * streams of an event come later than the event itself.
 */
export function usePersistentRequest() {
  const [{ request, isFetching, hasFailed }, setWanted] = useState(nothing);

  const send = useCallback((request: Request) => {
    const settle: Asker['callback'] = (isDone, failure = {}) =>
      setWanted((wanted) => {
        if (wanted.request !== request) return wanted;
        if (isDone) return nothing;
        if (isGone(failure)) return { ...nothing, hasFailed: true };
        const failures = wanted.failures + 1;
        return { request, isFetching: false, failures, hasFailed: failures >= TRIES };
      });
    setWanted((wanted) => ({ ...wanted, request, isFetching: true }));
    getStore()?.dispatch(request(settle));
  }, []);
  useAskAgain({ isMissing: request !== undefined, isFetching }, () => request && send(request));

  return {
    hasFailed,
    ask: useCallback(
      (request: Request) => {
        setWanted((wanted) => ({ ...wanted, hasFailed: false }));
        send(request);
      },
      [send],
    ),
    stopAsking: useCallback(() => setWanted(nothing), []),
  };
}
