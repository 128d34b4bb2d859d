import { useEffect, useState } from 'react';
import { useAppStateListener } from '../../../foundation/useAppStateListener';
import type { AppState } from '../../../platform/appState';

/**
 * Delay after which an active client counts as being in the foreground, in milliseconds. Until then, a
 * dialog of the device may still cover the client.
 */
const RETURN_DELAY_MS = 200;

/** Whether the client is in the foreground and receives key presses. */
export function useForeground() {
  const [appState, setAppState] = useState<AppState>('active');
  const [isInFront, setInFront] = useState(true);
  useAppStateListener(setAppState);
  useEffect(() => {
    if (appState !== 'active') return setInFront(false);
    const timer = setTimeout(() => setInFront(true), RETURN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [appState]);
  return isInFront;
}
