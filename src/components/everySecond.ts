import { createListeners } from '../platform/listeners';

const SECOND = 1000;

const checks = createListeners<void>();
let timer: ReturnType<typeof setInterval> | undefined;

/**
 * Calls a function every second, until the returned function is called. It is meant for comparing times with the
 * clock, also in `useSyncExternalStore`: a timer until the awaited moment would be wrong after a correction of the
 * clock or a standby. All callers share one timer, since a guide has hundreds of cards.
 */
export function everySecond(check: () => void) {
  if (checks.isEmpty()) timer = setInterval(checks.notify, SECOND);
  const unsubscribe = checks.add(check);
  return () => {
    unsubscribe();
    if (checks.isEmpty()) clearInterval(timer);
  };
}
