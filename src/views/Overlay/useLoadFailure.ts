import { useEffect, useEffectEvent } from 'react';
import { getErrorLabel } from '../../alerts/getErrorLabel';
import { showNotice } from '../../alerts/showNotice';

/**
 * Closes a panel and shows an error message. Call this in the component that replaces the panel if its
 * code can't be loaded.
 */
export function useLoadFailure(close: () => void) {
  const handleFailure = useEffectEvent(() => {
    close();
    showNotice(getErrorLabel());
  });
  useEffect(handleFailure, []);
}
