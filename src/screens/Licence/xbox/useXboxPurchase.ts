import { useEffect, useEffectEvent, useState } from 'react';
import { Sentry } from '../../../foundation/services/crashReports';
import type { PaymentProps } from '../PaymentWait';
import { refreshContentAfterSuccessfulPurchase } from '../refreshContentAfterSuccessfulPurchase';
import { purchaseXboxProduct } from './purchaseXboxProduct';

/** Buys a plan in the store of the console, and gives the key of what it is doing. */
export function useXboxPurchase({ entry, onEnd }: PaymentProps): string | undefined {
  const [progress, setProgress] = useState<string>();
  const buy = useEffectEvent(async (isWanted: () => boolean) => {
    try {
      const isBought = await purchaseXboxProduct(
        entry.licence.microsoftIAPCodes ?? [],
        setProgress,
      );
      // When the session ends, the viewer is led away.
      if (!isWanted()) return;
      if (isBought) await refreshContentAfterSuccessfulPurchase();
      onEnd();
    } catch (error) {
      console.warn('The purchase has failed', error);
      Sentry.captureMessage('Microsoft IAP Error', error);
      onEnd('activeManagedPaymentEventNotFound');
    }
  });
  useEffect(() => {
    let isOver = false;
    buy(() => !isOver);
    return () => {
      isOver = true;
    };
  }, []);
  return progress;
}
