import { createListeners } from '../platform/listeners';

const SECOND = 1000;

const checks = createListeners<void>();
let timer: ReturnType<typeof setInterval> | undefined;

/**
 * Calls a function every second until the returned function is called. Use it to compare times with the
 * clock: a timer for an exact moment would fail after a standby or a correction of the clock.
 */
export function everySecond(check: () => void) {
  // Share one timer among all callers: the guide has hundreds of cards.
  if (checks.isEmpty()) timer = setInterval(checks.notify, SECOND);
  const unsubscribe = checks.add(check);
  return () => {
    unsubscribe();
    if (checks.isEmpty()) clearInterval(timer);
  };
}
