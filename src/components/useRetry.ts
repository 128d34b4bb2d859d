import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { randomDelay } from '../foundation/timing';
import { backoffDelay } from '../lib/store/core/paging';
import { isConnected, onConnectivityChange } from '../platform/connectivity';
import { useIsScreenVisible } from './useIsScreenVisible';

/** Time without content, in milliseconds, after which the viewer sees an error. */
const ERROR_DELAY_MS = 12_000;
/**
 * Time without content after which the viewer sees an error while the device is offline, in
 * milliseconds. The error isn't displayed at once, because a device that leaves standby is offline for
 * a moment.
 */
const OFFLINE_ERROR_DELAY_MS = 3000;
/**
 * Maximum random delay before the next request once the device is online again, in milliseconds. It
 * prevents all devices from sending their requests at the same time.
 */
const RECONNECT_SPREAD_MS = 1000;
/**
 * Time in milliseconds for which the delays between retries are limited to `MAX_SHORT_DELAY_MS`.
 * Afterwards, they can become longer.
 */
const SHORT_DELAYS_PERIOD_MS = 2 * 60_000;
const MAX_SHORT_DELAY_MS = 15_000;
/** Minimum delay between requests for content that the service doesn't have yet, in milliseconds. */
const MIN_POLLING_DELAY_MS = 3000;
/** Maximum random delay that is added to `MIN_POLLING_DELAY_MS`, in milliseconds. */
const POLLING_SPREAD_MS = 5000;
/**
 * Time after the content was loaded, in milliseconds, within which a new failure counts as a repetition of
 * the previous one. For example, the further rows of a section may fail again after each reload of the
 * section. The first delay then grows with each repetition.
 */
const REPETITION_PERIOD_MS = 5000;

interface Loading {
  /**
   * Whether the content still has to be loaded. Pass false if the service has answered that the content
   * doesn't exist.
   */
  isMissing: boolean;
  isFetching: boolean;
  /**
   * Whether the service has responded that it doesn't have the content yet, such as the streams of an event
   * that begins. No error is due then, and the requests are spread, because many devices wait for the
   * content.
   */
  isComing?: boolean;
}

/**
 * Loads missing content again, with growing delays, while the viewer can see the screen.
 *
 * Returns whether to display an error because the content has been missing for too long, and a function
 * that hides this error and starts the waiting time again.
 */
export function useRetry({ isMissing, isFetching, isComing }: Loading, load: () => void) {
  const isWaiting = useIsScreenVisible() && isMissing;
  const loadNow = useEffectEvent(load);
  const retries = useRef(0);
  const startTime = useRef(0);
  /** Whether a request has failed and the content hasn't been loaded since. */
  const hasFailed = useRef(false);
  /** Time at which the content was last loaded after a failure. */
  const recoveredAt = useRef(Number.NEGATIVE_INFINITY);
  /** How often in a row the content has failed again soon after it was loaded. */
  const repetitions = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const getDelay = () =>
    isComing
      ? MIN_POLLING_DELAY_MS + randomDelay(POLLING_SPREAD_MS)
      : getRetryDelay(retries.current, startTime.current);
  const retryAfter = useEffectEvent((delay = getDelay()) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      retries.current += 1;
      // Schedule the next retry here as well, in case the request fails so fast that `isFetching`
      // doesn't change.
      if (!isFetching) retryAfter();
      loadNow();
    }, delay);
  });

  const isLoaded = !isMissing && !isFetching;
  useEffect(() => {
    if (!isLoaded || !hasFailed.current) return;
    hasFailed.current = false;
    recoveredAt.current = performance.now();
  }, [isLoaded]);
  useEffect(() => {
    if (!isWaiting) return;
    const now = performance.now();
    const isRepetition = now - recoveredAt.current <= REPETITION_PERIOD_MS;
    recoveredAt.current = Number.NEGATIVE_INFINITY;
    repetitions.current = isRepetition ? repetitions.current + 1 : 0;
    // Don't continue with the long delays of an earlier outage: the service may have failed just once more.
    retries.current = repetitions.current;
    // From the second repetition on, keep the start time, so that the delays can also become long if each
    // reload succeeds for a moment.
    if (repetitions.current <= 1) startTime.current = now;
    return onConnectivityChange((isOnline) => {
      if (!isOnline) return;
      retries.current = 0;
      repetitions.current = 0;
      // Send a new request even if another one is pending. The pending request may have been lost with
      // the network, and waiting for its timeout would take too long.
      retryAfter(randomDelay(RECONNECT_SPREAD_MS));
    });
  }, [isWaiting]);
  useEffect(() => {
    if (isWaiting && !isFetching) {
      hasFailed.current = true;
      retryAfter();
    }
    return () => clearTimeout(timer.current);
  }, [isWaiting, isFetching]);

  const [isErrorDue, setErrorDue] = useState(false);
  if (isErrorDue && (!isMissing || isComing)) setErrorDue(false);
  useEffect(() => {
    if (!isWaiting || isErrorDue || isComing) return;
    const delay = isConnected() ? ERROR_DELAY_MS : OFFLINE_ERROR_DELAY_MS;
    const timer = setTimeout(() => setErrorDue(true), delay);
    return () => clearTimeout(timer);
  }, [isWaiting, isErrorDue, isComing]);
  const hideError = useCallback(() => {
    // The viewer has tried again or has chosen other content, so the next failure isn't a repetition.
    hasFailed.current = false;
    recoveredAt.current = Number.NEGATIVE_INFINITY;
    setErrorDue(false);
  }, []);
  return [isErrorDue, hideError] as const;
}

/**
 * Returns the delay before the next request, in milliseconds. It is shortened by a random part of up to
 * a quarter, so that devices don't send their requests at the same time.
 */
function getRetryDelay(retries: number, startTime: number): number {
  const isShort = performance.now() - startTime < SHORT_DELAYS_PERIOD_MS;
  const delay = Math.min(backoffDelay(retries), isShort ? MAX_SHORT_DELAY_MS : Infinity);
  return delay - randomDelay(delay / 4);
}
