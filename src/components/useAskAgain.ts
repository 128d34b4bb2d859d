import { useEffect, useEffectEvent, useRef } from 'react';
import { pauseAfter } from '../lib/store/core/paging';
import { useIsInFront } from './useIsInFront';

interface Wanted {
  /** Until it is there, or known to be gone for good. */
  isMissing: boolean;
  isFetching: boolean;
}

/**
 * Asks again for what a screen could not have, after ever longer pauses. It rests while another screen
 * is in front or the client is hidden, and begins anew when the viewer is back.
 */
export function useAskAgain({ isMissing, isFetching }: Wanted, ask: () => void) {
  const isAwaited = useIsInFront() && isMissing;
  const failures = useRef(0);
  const askNow = useEffectEvent(ask);
  useEffect(() => {
    if (!isAwaited) failures.current = 0;
    if (!isAwaited || isFetching) return;
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      timer = setTimeout(
        () => {
          askNow();
          // Without a network, a request may fail before it was seen to be on its way.
          wait();
        },
        pauseAfter(failures.current++),
      );
    };
    wait();
    return () => clearTimeout(timer);
  }, [isAwaited, isFetching]);
}
