const SECOND = 1000;

/**
 * For `useSyncExternalStore`: looks at the clock again and again. It may be put right at any time,
 * and the set may sleep, which a timer to the awaited moment would not know.
 */
export function everySecond(look: () => void) {
  const timer = setInterval(look, SECOND);
  return () => clearInterval(timer);
}
