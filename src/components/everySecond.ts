import { createListeners } from '../platform/listeners';

const SECOND = 1000;

const checks = createListeners<void>();
let timer: ReturnType<typeof setInterval> | undefined;

/**
 * Calls a function every second until the returned function is called. Use it to compare times with the
 * clock, also in `useSyncExternalStore`. A timer for the exact moment would fire at the wrong time
 * after a standby or when the device's clock is corrected. All callers share one timer, because the
 * guide has hundreds of cards.
 */
export function everySecond(check: () => void) {
  if (checks.isEmpty()) timer = setInterval(checks.notify, SECOND);
  const unsubscribe = checks.add(check);
  return () => {
    unsubscribe();
    if (checks.isEmpty()) clearInterval(timer);
  };
}
