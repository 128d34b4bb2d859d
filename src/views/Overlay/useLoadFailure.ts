import { useEffect, useEffectEvent } from 'react';
import { getErrorLabel } from '../../alerts/getErrorLabel';
import { showNotice } from '../../alerts/showNotice';

/** Closes a panel whose code couldn't be loaded, and shows an error message. */
export function useLoadFailure(close: () => void) {
  const handleFailure = useEffectEvent(() => {
    close();
    showNotice(getErrorLabel());
  });
  useEffect(handleFailure, []);
}
