import { useEffect, useEffectEvent, useState } from 'react';
import { Sentry } from '../../../../foundation/services/crashReports';
import { $tokens } from '../../../../foundation/tokens';
import { noop } from '../../../../foundation/values';
import { withTimeout } from '../../../../libraries/IAPManager/Checkout';
import { PREPARATION_TIMEOUT_MS } from '../../../../libraries/IAPManager/Purchases';
import { ERROR_TITLE_LABELS } from '../../../../localisation/labelKeys';
import { getActiveSceneId } from '../../../../navigation/navigator';
import { StoreErrorCodes } from '../../../../platform/storeBilling';
import { buyInStore } from '../buyInStore';
import type { PaymentProps } from '../PaymentProps';
import { refreshContentAfterSuccessfulPurchase } from '../refreshContentAfterSuccessfulPurchase';
import { findXboxProduct, type Progress, XboxPurchaseProgress } from './findXboxProduct';

const { CONNECTING, LINKING, FETCHING, REQUESTING } = XboxPurchaseProgress;

/** What the viewer reads of a step that fails. Nothing has been paid by then. */
const problems: Record<Progress, string> = {
  [CONNECTING]: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
  [LINKING]: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
  [FETCHING]: 'activeManagedPaymentEventNotFound',
  [REQUESTING]: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
};

function report(error: unknown) {
  console.warn('The purchase has failed', error);
  Sentry.captureMessage('Microsoft IAP Error', error);
}

/** Buys a plan in the store of the Xbox. Returns the key of the text that shows the progress. */
export function useXboxPurchase({ entry, onEnd }: PaymentProps): string | undefined {
  const [progress, setProgress] = useState<Progress>();
  const buy = useEffectEvent(async (isClosed: Promise<void>) => {
    const { session } = $tokens;
    const page = getActiveSceneId();
    let step: Progress = CONNECTING;
    const showProgress = (next: Progress) => {
      step = next;
      setProgress(next);
    };
    try {
      const productId = await withTimeout(
        PREPARATION_TIMEOUT_MS,
        findXboxProduct(entry.licence.microsoftIAPCodes ?? [], showProgress),
        new Error('The store does not answer'),
      );
      showProgress(REQUESTING);
      await buyInStore(entry, productId, page, async (error) => {
        if (!error) await refreshContentAfterSuccessfulPurchase(page);
        else if (error.code !== StoreErrorCodes.CANCELLED) report(error);
        onEnd();
        // The message about an error must not appear before the plan has the focus again.
        await isClosed;
      });
    } catch (error) {
      report(error);
      // A viewer who has signed in meanwhile has not asked for anything.
      if (session === $tokens.session) onEnd(problems[step]);
    }
  });
  useEffect(() => {
    let close = noop;
    const isClosed = new Promise<void>((resolve) => {
      close = resolve;
    });
    buy(isClosed);
    return () => close();
  }, []);
  return progress;
}
