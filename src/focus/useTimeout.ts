import { useMemo, useRef } from 'react';

/** A place for one timer: a new one takes the place of the one before. */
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
