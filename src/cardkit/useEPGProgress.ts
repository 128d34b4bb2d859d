import { useSyncExternalStore } from 'react';
import { everySecond } from '../components/everySecond';
import { ONE_MINUTE, type Time } from './guideTime';

/**
 * Returns how much of a programme has passed, from 0 to 1, or 0 if its duration isn't known. The
 * component is rendered again every minute.
 */
export function useEPGProgress(startDate?: Time | null, duration?: number | null): number {
  useSyncExternalStore(everySecond, () => Math.floor(Date.now() / ONE_MINUTE));
  if (!startDate || !duration) return 0;
  const share = (Date.now() - new Date(startDate).getTime()) / duration;
  return Math.min(Math.max(share || 0, 0), 1);
}
