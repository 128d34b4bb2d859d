import { useCallback, useRef, useState } from 'react';
import type { AppAction } from '../../lib/store/core/actions';
import { getStore } from '../../lib/store/core/holder';

/** Milliseconds until a request that failed is made again. After the last of them the viewer is told. */
const pauses = [1000, 2000, 4000, 8000];
const LAST_PAUSE = 10_000;

type Request = (callback: (isDone: boolean) => void) => AppAction;

/**
 * Asks until there is an answer: one request may fail, a set wakes up before its network, and the
 * streams of an event come later than the event itself.
 */
export function usePersistentRequest() {
  const [hasFailed, setFailed] = useState(false);
  const current = useRef<Request>(undefined);

  const ask = useCallback((request: Request) => {
    let failures = 0;
    const isWanted = () => current.current === request;
    const send = () => {
      if (isWanted()) getStore()?.dispatch(request(settle));
    };
    const settle = (isDone: boolean) => {
      if (!isWanted()) return;
      setFailed(!isDone && failures >= pauses.length);
      if (!isDone) setTimeout(send, pauses[failures++] ?? LAST_PAUSE);
    };
    current.current = request;
    setFailed(false);
    send();
  }, []);
  const stopAsking = useCallback(() => {
    current.current = undefined;
    setFailed(false);
  }, []);
  return { hasFailed, ask, stopAsking };
}
