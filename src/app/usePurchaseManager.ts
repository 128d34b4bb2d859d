import { useEffect, useState } from 'react';
import type { IAPManager } from '../libraries/IAPManager/IAPManager';
import { afterStart } from '../platform/atRest';
import { isWebBased } from '../platform/detection';

/** Connects to the set's store after the first screen. Pages of plans connect by themselves. */
export function usePurchaseManager(isReady: boolean) {
  const [manager, setManager] = useState<typeof IAPManager>();
  useEffect(() => {
    if (isWebBased || !isReady) return undefined;
    let isOver = false;
    afterStart(async () => {
      try {
        const { IAPManager } = await import('../libraries/IAPManager/IAPManager');
        if (isOver) return;
        IAPManager.init();
        setManager(IAPManager);
      } catch (error) {
        console.warn('What was paid for before is not taken up', error);
      }
    });
    return () => {
      isOver = true;
    };
  }, [isReady]);
  useEffect(() => () => manager?.destroy(), [manager]);
  return manager;
}
