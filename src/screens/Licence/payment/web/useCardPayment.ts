import { useEffect, useEffectEvent, useRef } from 'react';
import { reloadApp } from '../../../../foundation/reloadApp';
import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { PURCHASE_LABELS } from '../../../../localisation/labelKeys';
import { useOverlay } from '../../../../views/Overlay/OverlayContext';
import type { PaymentProps } from '../PaymentProps';
import type { SavedCard } from './CardPaymentApi';
import { payWithCard } from './payWithCard';

/** Gives the way to pay a plan, for the overlay in which the viewer agrees to it. */
export function useCardPayment(
  entry: LicenceEntry,
  fillBasket: () => Promise<void>,
  onEnd: PaymentProps['onEnd'],
) {
  const { closeOverlay, startClosingOverlay } = useOverlay();
  const isPaying = useRef(false);

  // When the session ends, the viewer is led away, and the next one has nothing to wait for.
  const leave = useEffectEvent(() => {
    if (isPaying.current) closeOverlay();
    isPaying.current = false;
  });
  useEffect(() => () => leave(), []);

  return async ({ cardId }: SavedCard) => {
    isPaying.current = true;
    // Nobody leaves while it is open whether the money has gone.
    startClosingOverlay(true);
    try {
      const isPaid = await payWithCard(entry, cardId, fillBasket);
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
