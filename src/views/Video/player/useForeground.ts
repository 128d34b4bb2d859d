import { useEffect, useState } from 'react';
import { useAppStateListener } from '../../../foundation/useAppStateListener';
import type { AppState } from '../../../platform/appState';

/** A set that comes back may still have something of its own in front. */
const RETURN = 200;

/** Whether the client is in front and has the keys. */
export function useForeground() {
  const [appState, setAppState] = useState<AppState>('active');
  const [isInFront, setInFront] = useState(true);
  useAppStateListener(setAppState);
  useEffect(() => {
    if (appState !== 'active') return setInFront(false);
    const timer = setTimeout(() => setInFront(true), RETURN);
    return () => clearTimeout(timer);
  }, [appState]);
  return isInFront;
}
