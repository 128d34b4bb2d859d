import { useEffect, useRef, useState } from 'react';
import { isXbox } from '../foundation/identity';
import type { IAPManager } from '../libraries/IAPManager/IAPManager';
import { isWebBased } from '../platform/detection';
import { runAfterStart } from '../platform/idleTasks';

type Manager = typeof IAPManager;

/** The only device that runs the client in its browser and has a store of its own is the Xbox. */
const hasStore = !isWebBased || isXbox;

/** Connects to the device's store after the first screen. Pages of plans connect by themselves. */
export function usePurchaseManager(isReady: boolean) {
  const manager = useRef<Manager>(undefined);
  useEffect(() => {
    if (!hasStore || !isReady) return undefined;
    let isOver = false;
    runAfterStart(async () => {
      try {
        const { IAPManager } = await import('../libraries/IAPManager/IAPManager');
        if (isOver) return;
        manager.current = IAPManager;
        IAPManager.init();
      } catch (error) {
        console.warn('What was paid for before is not taken up', error);
      }
    });
    return () => {
      isOver = true;
      manager.current?.destroy();
    };
  }, [isReady]);
  // The same one from the start: another would draw every text of the client anew.
  const [plans] = useState(() => ({
    fetchLicences: async (...wanted: Parameters<Manager['fetchLicences']>) =>
      manager.current?.fetchLicences(...wanted),
  }));
  return plans;
}
