import { useEffect, useReducer } from 'react';
import { isCurrentTimeBetween } from '../../../localisation/dates';

/** A longer wait would overflow, and end at once. */
const LONGEST_WAIT = 2 ** 31 - 1;

/** Follows the clock: whoever asks is drawn again when the programme starts and when it has ended. */
export function useIsOnAir(startDate: number, endDate: number): boolean {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  // After every drawing, since one may come before the wait is over.
  useEffect(() => {
    const now = Date.now();
    if (endDate < now) return;
    const next = now < startDate ? startDate : endDate + 1;
    const timer = setTimeout(drawAgain, Math.min(next - now, LONGEST_WAIT));
    return () => clearTimeout(timer);
  });
  return isCurrentTimeBetween(startDate, endDate);
}
