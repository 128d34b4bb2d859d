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

/**
 * Label keys of the error messages, by the step in which the purchase has failed. The viewer hasn't
 * been charged in these cases.
 */
const errorLabels: Record<Progress, string> = {
  [CONNECTING]: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
  [LINKING]: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
  [FETCHING]: 'activeManagedPaymentEventNotFound',
  [REQUESTING]: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
};

function logError(error: unknown) {
  console.warn('The purchase has failed', error);
  Sentry.captureMessage('Microsoft IAP Error', error);
}

/**
 * Buys a plan in the Xbox's billing store as soon as the component is displayed. Returns the label key
 * of the current step.
 */
export function useXboxPurchase({ entry, titlePlanIds, onEnd }: PaymentProps): string | undefined {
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
      await buyInStore({ entry, titlePlanIds }, productId, page, async (error) => {
        if (!error) await refreshContentAfterSuccessfulPurchase(page);
        else if (error.code !== StoreErrorCodes.CANCELLED) logError(error);
        onEnd();
        // Wait until the plans are displayed again. If the purchase has failed, the error message is
        // shown after this callback.
        await isClosed;
      });
    } catch (error) {
      logError(error);
      // Don't show the error after a sign-out or a change of profile: it isn't meant for the next
      // viewer.
      if (session === $tokens.session) onEnd(errorLabels[step]);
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
