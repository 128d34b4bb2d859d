import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getErrorLabel } from '../../../../alerts/getErrorLabel';
import { FocusKeys } from '../../../../focus/focusKeys';
import { failureOf } from '../../../../lib/store/core/failures';
import type { LicenceAmount } from '../../../../lib/store/core/licences';
import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { Overlays } from '../../../../lib/store/overlay/overlays';
import { useTranslate } from '../../../../localisation/context';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
  IAP_LABELS,
  PURCHASE_LABELS,
} from '../../../../localisation/labelKeys';
import { getActiveSceneId } from '../../../../navigation/navigator';
import { useOverlay } from '../../../../views/Overlay/OverlayContext';
import { getDefaultAmount, getPrice } from '../../amounts';
import type { PaymentProps } from '../PaymentProps';
import { type Basket, CardPaymentApi, createPaymentError, type SavedCard } from './CardPaymentApi';
import { checkEarlierPayments } from './payWithCard';

/** Returns the host of a URL, such as "www.corvane.example". */
const getHost = (address: string) => address.replace(/^https?:\/\//, '').split('/')[0] ?? '';

/** Returns the credit cards with the viewer's default card first. */
const sortCards = (cards: SavedCard[]) => [
  ...cards.filter(({ defaultCard }) => defaultCard),
  ...cards.filter(({ defaultCard }) => !defaultCard),
];

interface FilledBasket {
  basket: Basket;
  amount: LicenceAmount;
  /** Whether the viewer has agreed to buy the plan without a free trial. */
  withoutTrial: boolean;
}

/**
 * Puts a plan into the basket, and loads the viewer's credit cards. Calls `onEnd` if the plan can't be
 * bought, or if the viewer declines to buy it without a free trial.
 */
export function useBasket(entry: LicenceEntry, onEnd: PaymentProps['onEnd']) {
  const { translate } = useTranslate();
  const { openOverlay, isOverlayOpen } = useOverlay();
  const [cards, setCards] = useState<SavedCard[]>([]);
  const [filled, setFilled] = useState<FilledBasket>();
  const hasAsked = useRef(false);

  async function fill(amount: LicenceAmount, withoutTrial = false) {
    const basket = await CardPaymentApi.addToBasket(amount, withoutTrial);
    setFilled({ basket, amount, withoutTrial });
    return basket;
  }
  /**
   * Puts the plan into the basket again, because another device of the account may have replaced it.
   * Throws an error if the displayed price is no longer correct.
   */
  async function refillBasket() {
    if (!filled) throw createPaymentError('The viewer has not seen a price yet');
    const { total } = await fill(filled.amount, filled.withoutTrial);
    if (getPrice(total) !== getPrice(filled.basket.total)) {
      throw createPaymentError('The price has changed');
    }
  }

  /**
   * Asks the viewer whether to buy the plan without a free trial, because they have already had one.
   */
  function offerWithoutTrial(amount: LicenceAmount, [first]: SavedCard[]) {
    hasAsked.current = true;
    openOverlay(Overlays.GenericOverlay, {
      label: IAP_LABELS.FTEC_PROMPT_TITLE,
      description: translate(IAP_LABELS.FTEC_PROMPT_DESCRIPTION),
      actionButtonLabel: translate(BUTTON_LABELS.FTEC_PROMPT_CONFIRMATION),
      closeLabel: translate(BUTTON_LABELS.BACK),
      closeOnSuccess: true,
      isGuarded: true,
      focusKeyOnClose: `${FocusKeys.PAYMENT_CARD}-${first?.cardId}`,
      action: () => fill(amount, true),
    });
  }
  const endIfDeclined = useEffectEvent((isOpen: boolean) => {
    if (hasAsked.current && !isOpen && !filled) onEnd();
  });
  useEffect(() => endIfDeclined(isOverlayOpen), [isOverlayOpen]);

  const prepare = useEffectEvent(async (isMounted: () => boolean) => {
    const scene = getActiveSceneId();
    const amount = getDefaultAmount(entry.licence.amounts);
    let savedCards: SavedCard[] = [];
    try {
      if (!amount) throw createPaymentError('The plan has no price');
      // Check this before the basket is filled: if an earlier payment has begun a free trial, the
      // service would only sell the plan without one.
      const earlier = await checkEarlierPayments(entry);
      if (!isMounted()) return;
      if (earlier === 'confirmed') return onEnd();
      if (earlier) return onEnd(PURCHASE_LABELS.NOT_CONFIRMED, PURCHASE_LABELS.PAYMENT_OPEN);
      savedCards = sortCards(await CardPaymentApi.savedCards());
      if (!isMounted()) return;
      if (savedCards.length === 0) {
        const address = getHost(translate('pinLoginUrl'));
        onEnd(
          ERROR_DESCRIPTION_LABELS.NO_CREDITCARDS_IN_USER_ACCOUNT,
          PURCHASE_LABELS.ADD_CARD_AT,
          { address },
        );
        return;
      }
      setCards(savedCards);
      await fill(amount);
    } catch (error) {
      if (!isMounted()) return;
      // Don't ask about the trial above another screen that the viewer has opened.
      if (scene !== getActiveSceneId()) return onEnd();
      const failure = failureOf(error);
      const hadTrial = failure.messages?.includes(ERROR_TITLE_LABELS.FREETRIALDENIED);
      if (amount && hadTrial) offerWithoutTrial(amount, savedCards);
      else onEnd(getErrorLabel(failure));
    }
  });
  useEffect(() => {
    let isRemoved = false;
    prepare(() => !isRemoved);
    return () => {
      isRemoved = true;
    };
  }, []);
  return { cards, basket: filled?.basket, refillBasket };
}
