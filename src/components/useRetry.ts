import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { randomDelay } from '../foundation/timing';
import { backoffDelay } from '../lib/store/core/paging';
import { isConnected, onConnectivityChange } from '../platform/connectivity';
import { useIsScreenVisible } from './useIsScreenVisible';

/** Time without content, in milliseconds, after which the viewer is shown an error. */
const ERROR_DELAY_MS = 12_000;
/** The same for a device that is offline, which may just have left standby. */
const OFFLINE_ERROR_DELAY_MS = 3000;
/** Range of the delay between the moment when the device is online again and the next request. */
const RECONNECT_SPREAD_MS = 1000;
/** Time after which the longer delays between requests apply. */
const SHORT_DELAYS_PERIOD_MS = 2 * 60_000;
const MAX_SHORT_DELAY_MS = 15_000;

interface Wanted {
  /** Whether the content is neither loaded nor known not to exist. */
  isMissing: boolean;
  isFetching: boolean;
}

/**
 * Requests missing content again: after growing delays, and as soon as the device is online again. Pauses
 * while another screen is current or the client is hidden, and starts over when the viewer is back.
 *
 * Returns whether the viewer has waited so long that an error is due, and a function that restarts that
 * time.
 */
export function useRetry({ isMissing, isFetching }: Wanted, ask: () => void) {
  const isAwaited = useIsScreenVisible() && isMissing;
  const askNow = useEffectEvent(ask);
  const retries = useRef(0);
  const startTime = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const retryAfter = useEffectEvent((delay: number) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      retries.current += 1;
      // Without a network, the request may fail before `isFetching` changes.
      if (!isFetching) retryAfter(delayAfter(retries.current, startTime.current));
      askNow();
    }, delay);
  });

  useEffect(() => {
    if (!isAwaited) return;
    retries.current = 0;
    startTime.current = performance.now();
    return onConnectivityChange((isOnline) => {
      if (!isOnline) return;
      retries.current = 0;
      // A pending request may have been lost with the network: don't wait for its timeout.
      retryAfter(randomDelay(RECONNECT_SPREAD_MS));
    });
  }, [isAwaited]);
  useEffect(() => {
    if (isAwaited && !isFetching) retryAfter(delayAfter(retries.current, startTime.current));
    return () => clearTimeout(timer.current);
  }, [isAwaited, isFetching]);

  const [isErrorDue, setErrorDue] = useState(false);
  if (isErrorDue && !isMissing) setErrorDue(false);
  useEffect(() => {
    if (!isAwaited || isErrorDue) return;
    const delay = isConnected() ? ERROR_DELAY_MS : OFFLINE_ERROR_DELAY_MS;
    const timer = setTimeout(() => setErrorDue(true), delay);
    return () => clearTimeout(timer);
  }, [isAwaited, isErrorDue]);
  return [isErrorDue, useCallback(() => setErrorDue(false), [])] as const;
}

/** Returns a delay that is shortened by up to a quarter, so that devices don't retry in step. */
function delayAfter(retries: number, startTime: number): number {
  const isShort = performance.now() - startTime < SHORT_DELAYS_PERIOD_MS;
  const delay = Math.min(backoffDelay(retries), isShort ? MAX_SHORT_DELAY_MS : Infinity);
  return delay - randomDelay(delay / 4);
}
