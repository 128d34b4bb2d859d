import { useEffect, useState } from 'react';
import { isConnected, onConnectivityChange } from '../platform/connectivity';

/**
 * Time in milliseconds for which error messages still say "offline" after the device is online again.
 * Usually, the content loads within this time.
 */
const RECOVERY_TIME_MS = 3000;

/**
 * Whether an error message should say that the device is offline. This stays true for some seconds
 * after the device is online again, so that the message doesn't change just before the content appears.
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
