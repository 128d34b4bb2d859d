import { useEffect, useState } from 'react';
import type { IAPManager } from '../libraries/IAPManager/IAPManager';
import { isWebBased } from '../platform/detection';

/** Connects to the set's store, which the first screen need not wait for. */
export function usePurchaseManager(isReady: boolean) {
  const [manager, setManager] = useState<typeof IAPManager>();
  useEffect(() => {
    if (isWebBased || !isReady) return undefined;
    let isOver = false;
    import('../libraries/IAPManager/IAPManager').then(
      ({ IAPManager }) => {
        if (isOver) return;
        IAPManager.init();
        setManager(IAPManager);
      },
      (error) => console.warn('Nothing can be bought before the next start', error),
    );
    return () => {
      isOver = true;
    };
  }, [isReady]);
  useEffect(() => () => manager?.destroy(), [manager]);
  return manager;
}
