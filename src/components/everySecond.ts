import { createListeners } from '../platform/listeners';

const SECOND = 1000;

const checks = createListeners<void>();
let timer: ReturnType<typeof setInterval> | undefined;

/**
 * Calls a function every second until the returned function is called. Use it to compare times with the
 * clock, also in `useSyncExternalStore`. A single timer for the awaited moment would be wrong after a
 * standby or when the device's clock is corrected. All callers share one timer, because the guide has
 * hundreds of cards.
 */
export function everySecond(check: () => void) {
  if (checks.isEmpty()) timer = setInterval(checks.notify, SECOND);
  const unsubscribe = checks.add(check);
  return () => {
    unsubscribe();
    if (checks.isEmpty()) clearInterval(timer);
  };
}
