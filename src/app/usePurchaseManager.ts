import { useEffect, useRef, useState } from 'react';
import { isXbox } from '../foundation/identity';
import type { IAPManager } from '../libraries/IAPManager/IAPManager';
import { isWebBased } from '../platform/detection';
import { runAfterStart } from '../platform/idleTasks';

type Manager = typeof IAPManager;

/**
 * Whether the device has a billing store. Of the devices that run the client in their browser, only the
 * Xbox has one.
 */
const hasStore = !isWebBased || isXbox;

/**
 * Connects to the billing store some time after the first screen has appeared. Screens that offer plans
 * don't wait for this: they connect earlier if necessary.
 */
export function usePurchaseManager(isReady: boolean) {
  const manager = useRef<Manager>(undefined);
  useEffect(() => {
    if (!hasStore || !isReady) return undefined;
    let isUnmounted = false;
    runAfterStart(async () => {
      try {
        const { IAPManager } = await import('../libraries/IAPManager/IAPManager');
        if (isUnmounted) return;
        manager.current = IAPManager;
        IAPManager.init();
      } catch (error) {
        console.warn(
          'The billing store could not be connected, so earlier payments are not processed',
          error,
        );
      }
    });
    return () => {
      isUnmounted = true;
      manager.current?.destroy();
    };
  }, [isReady]);
  // Create this object only once. A new object in each render would cause all texts of the client to be
  // rendered again.
  const [plans] = useState(() => ({
    fetchLicences: async (...args: Parameters<Manager['fetchLicences']>) =>
      manager.current?.fetchLicences(...args),
  }));
  return plans;
}
