import { useEffect, useReducer } from 'react';
import { useLatest } from '../focus/useLatest';

const SECOND = 1000;

/** Returns the milliseconds until a date, and renders every second. Calls `onEnd` once for each date. */
export function useTimeLeft(date: number, onEnd?: () => void): number {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  const latest = useLatest(onEnd);

  useEffect(() => {
    if (!Number.isFinite(date)) return;
    let timer: ReturnType<typeof setTimeout>;
    function follow() {
      const left = date - Date.now();
      if (left <= 0) return latest.current?.();
      // Wait a second at most: the clock of the device may be corrected at any time.
      timer = setTimeout(
        () => {
          drawAgain();
          follow();
        },
        (left % SECOND) + 1,
      );
    }
    follow();
    return () => clearTimeout(timer);
  }, [date, latest]);

  return Math.max(0, date - Date.now());
}
