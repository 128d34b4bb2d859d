import { useEffect, useReducer } from 'react';
import { useLatest } from '../focus/useLatest';

const SECOND = 1000;

/**
 * Returns the milliseconds until a date, and renders the component again every second. Calls `onEnd`
 * once when the date is reached.
 */
export function useTimeLeft(date: number, onEnd?: () => void): number {
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  const latest = useLatest(onEnd);

  useEffect(() => {
    if (!Number.isFinite(date)) return;
    let timer: ReturnType<typeof setTimeout>;
    function tick() {
      const left = date - Date.now();
      if (left <= 0) return latest.current?.();
      // Wait until the next full second, to update the displayed time. This also notices when the
      // device's clock is corrected.
      timer = setTimeout(
        () => {
          rerender();
          tick();
        },
        (left % SECOND) + 1,
      );
    }
    tick();
    return () => clearTimeout(timer);
  }, [date, latest]);

  return Math.max(0, date - Date.now());
}
