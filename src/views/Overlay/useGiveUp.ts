import { useEffect, useEffectEvent } from 'react';
import { problemOf } from '../../alerts/problemOf';
import { showNotice } from '../../alerts/showNotice';

/** Closes a panel whose code failed to load, and tells the viewer why. */
export function useGiveUp(close: () => void) {
  const giveUp = useEffectEvent(() => {
    close();
    showNotice(problemOf());
  });
  useEffect(giveUp, []);
}
