import { useEffect, useEffectEvent, useState } from 'react';
import { Sentry } from '../../../../foundation/services/crashReports';
import { $tokens } from '../../../../foundation/tokens';
import { Reasons } from '../../../../libraries/IAPManager/messages';
import { ERROR_TITLE_LABELS, PURCHASE_LABELS } from '../../../../localisation/labelKeys';
import { getActiveSceneId } from '../../../../navigation/navigator';
import type { Notice, PaymentProps } from '../PaymentProps';
import { refreshContentAfterSuccessfulPurchase } from '../refreshContentAfterSuccessfulPurchase';
import { type Progress, purchaseXboxProduct, XboxPurchaseProgress } from './purchaseXboxProduct';

const { CONNECTING, LINKING, FETCHING, REQUESTING } = XboxPurchaseProgress;

/** What the viewer reads of a purchase that fails there. */
const problems: Record<Progress, Partial<Notice>> = {
  [CONNECTING]: [ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE],
  [LINKING]: [ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE],
  [FETCHING]: ['activeManagedPaymentEventNotFound'],
  // They may have paid. The store asks nobody for the money twice, and the receipt goes out again.
  [REQUESTING]: [PURCHASE_LABELS.NOT_CONFIRMED, PURCHASE_LABELS.TO_FINISH],
};

const ofAnotherAccount: Notice = [
  PURCHASE_LABELS.OF_ANOTHER_ACCOUNT,
  PURCHASE_LABELS.OF_ANOTHER_ACCOUNT_DESCRIPTION,
];

/** Buys a plan in the store of the console, and gives the key of what it is doing. */
export function useXboxPurchase({ entry, onEnd }: PaymentProps): string | undefined {
  const [progress, setProgress] = useState<Progress>();
  const buy = useEffectEvent(async () => {
    const { session } = $tokens;
    const page = getActiveSceneId();
    // Whoever is there by then has asked for nothing, and is led away.
    const isHere = () => session === $tokens.session;
    let step: Progress = CONNECTING;
    try {
      const codes = entry.licence.microsoftIAPCodes ?? [];
      const isBought = await purchaseXboxProduct(codes, (next) => {
        step = next;
        setProgress(next);
      });
      if (isBought && isHere()) await refreshContentAfterSuccessfulPurchase(page);
      if (isHere()) onEnd();
    } catch (error) {
      console.warn('The purchase has failed', error);
      Sentry.captureMessage('Microsoft IAP Error', error);
      const notice = error === Reasons.OF_ANOTHER_ACCOUNT ? ofAnotherAccount : problems[step];
      if (isHere()) onEnd(...notice);
    }
  });
  useEffect(() => {
    buy();
  }, []);
  return progress;
}
