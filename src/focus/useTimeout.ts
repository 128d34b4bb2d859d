import { useMemo, useRef } from 'react';

/**
 * Returns functions that start and cancel a timer. Starting the timer again replaces the running one.
 * The timer isn't cancelled when the component is unmounted.
 */
export function useTimeout() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  return useMemo(
    () => ({
      setTimer(milliseconds: number, callback: () => void) {
        clearTimeout(timer.current);
        timer.current = setTimeout(callback, milliseconds);
      },
      cancelTimer: () => clearTimeout(timer.current),
    }),
    [],
  );
}
