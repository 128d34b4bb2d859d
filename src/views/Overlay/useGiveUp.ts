import { useEffect, useEffectEvent } from 'react';
import { getErrorLabel } from '../../alerts/getErrorLabel';
import { showNotice } from '../../alerts/showNotice';

/** Closes a panel whose code failed to load, and tells the viewer why. */
export function useGiveUp(close: () => void) {
  const giveUp = useEffectEvent(() => {
    close();
    showNotice(getErrorLabel());
  });
  useEffect(giveUp, []);
}
