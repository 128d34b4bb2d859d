import { useEffect, useReducer } from 'react';
import { ONE_MINUTE, ONE_SECOND, type Time } from './guideTime';

/** How much of a programme has passed, from 0 to 1; nothing of one whose length is not known. */
export function useEPGProgress(startDate?: Time | null, duration?: number | null): number {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);

  useEffect(() => {
    let drawn = Date.now();
    // The clock of a set may jump, and the set sleep: a timer of a minute would leave the old bar
    // standing that long.
    const timer = setInterval(() => {
      const now = Date.now();
      if (Math.abs(now - drawn) < ONE_MINUTE) return;
      drawn = now;
      drawAgain();
    }, ONE_SECOND);
    return () => clearInterval(timer);
  }, []);

  if (!startDate || !duration) return 0;
  const share = (Date.now() - new Date(startDate).getTime()) / duration;
  return Math.min(Math.max(share || 0, 0), 1);
}
