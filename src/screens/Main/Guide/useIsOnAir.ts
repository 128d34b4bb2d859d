import { useSyncExternalStore } from 'react';
import { everySecond } from '../../../components/everySecond';

/**
 * Whether a programme is on air. The component is rendered again when the programme starts and ends.
 */
export function useIsOnAir(startDate: number, endDate: number): boolean {
  const phase = useSyncExternalStore(everySecond, () => {
    const now = Date.now();
    if (now < startDate) return 'upcoming';
    return now <= endDate ? 'onAir' : 'past';
  });
  return phase === 'onAir';
}
