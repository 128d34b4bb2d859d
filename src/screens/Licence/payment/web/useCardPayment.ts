import { useEffect, useEffectEvent, useRef } from 'react';
import { reloadApp } from '../../../../foundation/reloadApp';
import { getStore } from '../../../../lib/store/core/holder';
import { PurchaseActions } from '../../../../lib/store/purchase/actions';
import { PURCHASE_LABELS } from '../../../../localisation/labelKeys';
import { useOverlay } from '../../../../views/Overlay/OverlayContext';
import type { PaymentProps } from '../PaymentProps';
import type { SavedCard } from './CardPaymentApi';
import { payWithCard } from './payWithCard';

/**
 * Returns the function that pays for a plan with a credit card. It is called by the dialog in which the
 * viewer confirms the payment.
 */
export function useCardPayment(
  { entry, titlePlanIds, onEnd }: PaymentProps,
  fillBasket: () => Promise<void>,
) {
  const { closeOverlay, startClosingOverlay, isOverlayOpen } = useOverlay();
  const isPaying = useRef(false);

  // Count as buying while a dialog about the payment is open. Otherwise, the screen with the plans would
  // close when the title is unlocked by something else, and the viewer wouldn't see the result.
  const { id } = entry.licence;
  useEffect(() => {
    if (!isOverlayOpen) return undefined;
    getStore()?.dispatch(PurchaseActions.purchase({ id }));
    return () => void getStore()?.dispatch(PurchaseActions.updateLicenceSuccess());
  }, [isOverlayOpen, id]);

  // Close the dialog when the component is removed, for example because the session has ended: the next
  // viewer must not wait for this payment.
  const closeDialog = useEffectEvent(() => {
    if (isPaying.current) closeOverlay();
    isPaying.current = false;
  });
  useEffect(() => () => closeDialog(), []);

  return async ({ cardId }: SavedCard) => {
    isPaying.current = true;
    // Disable the back key by marking the dialog as closing: the viewer has to see the result of the
    // payment.
    startClosingOverlay(true);
    try {
      const isPaid = await payWithCard(entry, cardId, fillBasket, titlePlanIds);
      if (!isPaying.current) return;
      if (isPaid) return reloadApp();
      isPaying.current = false;
      closeOverlay();
      onEnd(PURCHASE_LABELS.NOT_CONFIRMED, PURCHASE_LABELS.PAYMENT_OPEN);
    } catch (error) {
      if (isPaying.current) startClosingOverlay(false);
      isPaying.current = false;
      throw error;
    }
  };
}
