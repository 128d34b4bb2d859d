import { useEffect, useEffectEvent, useState } from 'react';
import { Sentry } from '../../../foundation/services/crashReports';
import { $tokens } from '../../../foundation/tokens';
import type { PaymentProps } from '../PaymentWait';
import { refreshContentAfterSuccessfulPurchase } from '../refreshContentAfterSuccessfulPurchase';
import { purchaseXboxProduct } from './purchaseXboxProduct';

/** Buys a plan in the store of the console, and gives the key of what it is doing. */
export function useXboxPurchase({ entry, onEnd }: PaymentProps): string | undefined {
  const [progress, setProgress] = useState<string>();
  const buy = useEffectEvent(async () => {
    const { session } = $tokens;
    // Whoever is there by then has asked for nothing, and is led away.
    const isHere = () => session === $tokens.session;
    try {
      const codes = entry.licence.microsoftIAPCodes ?? [];
      const isBought = await purchaseXboxProduct(codes, setProgress);
      if (isBought && isHere()) await refreshContentAfterSuccessfulPurchase();
      if (isHere()) onEnd();
    } catch (error) {
      console.warn('The purchase has failed', error);
      Sentry.captureMessage('Microsoft IAP Error', error);
      if (isHere()) onEnd('activeManagedPaymentEventNotFound');
    }
  });
  useEffect(() => {
    buy();
  }, []);
  return progress;
}
