import { useEffect, useState } from 'react';
import { isConnected, onConnectivityChange } from '../platform/connectivity';

/** Time in which content usually replaces an error after the device is online again, in milliseconds. */
const RECOVERY_TIME_MS = 3000;

/**
 * Whether an error should say that the device is offline. It stays true for some seconds after the device is
 * online again, so that the text doesn't change just before the content arrives.
 */
export function useIsOffline(): boolean {
  const [isOffline, setOffline] = useState(() => !isConnected());
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const unsubscribe = onConnectivityChange((isOnline) => {
      clearTimeout(timer);
      if (isOnline) timer = setTimeout(() => setOffline(false), RECOVERY_TIME_MS);
      else setOffline(true);
    });
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, []);
  return isOffline;
}
