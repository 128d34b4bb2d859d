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
import { useOverlay } from '../../../../views/Overlay/OverlayContext';
import { getDefaultAmount, getPrice } from '../../amounts';
import type { PaymentProps } from '../PaymentProps';
import { type Basket, CardPaymentApi, notPaid, type SavedCard } from './CardPaymentApi';

/** Where accounts are looked after: the address for signing in, but for its page. */
const websiteIn = (address: string) => address.replace(/^https?:\/\//, '').split('/')[0] ?? '';

/** The one that the viewer prefers comes first. */
const inOrder = (cards: SavedCard[]) => [
  ...cards.filter(({ defaultCard }) => defaultCard),
  ...cards.filter(({ defaultCard }) => !defaultCard),
];

interface Filled {
  basket: Basket;
  amount: LicenceAmount;
  /** The viewer has agreed to pay at once. */
  withoutTrial: boolean;
}

/**
 * Puts a plan into the basket, and gives the cards that can pay it. `onEnd` is called when nothing
 * comes of it, with the reason where there is one to tell.
 */
export function useBasket({ licence }: LicenceEntry, onEnd: PaymentProps['onEnd']) {
  const { translate } = useTranslate();
  const { openOverlay, isOverlayOpen } = useOverlay();
  const [cards, setCards] = useState<SavedCard[]>([]);
  const [filled, setFilled] = useState<Filled>();
  const isAsked = useRef(false);

  async function fill(amount: LicenceAmount, withoutTrial = false) {
    const basket = await CardPaymentApi.addToBasket(amount, withoutTrial);
    setFilled({ basket, amount, withoutTrial });
    return basket;
  }
  /**
   * Puts the plan into the basket again, since another device of the account may have replaced it. Fails
   * when the price is no longer the one that the viewer has agreed to, and shows the new one.
   */
  async function fillAgain() {
    if (!filled) throw notPaid('The viewer has not seen a price yet');
    const { total } = await fill(filled.amount, filled.withoutTrial);
    if (getPrice(total) !== getPrice(filled.basket.total)) throw notPaid('The price has changed');
  }

  /** The viewer has had a free trial before, and may expect another one. */
  function askWithoutTrial(amount: LicenceAmount, [first]: SavedCard[]) {
    isAsked.current = true;
    openOverlay(Overlays.GenericOverlay, {
      label: IAP_LABELS.FTEC_PROMPT_TITLE,
      description: translate(IAP_LABELS.FTEC_PROMPT_DESCRIPTION),
      actionButtonLabel: translate(BUTTON_LABELS.FTEC_PROMPT_CONFIRMATION),
      closeLabel: translate(BUTTON_LABELS.BACK),
      closeOnSuccess: true,
      focusKeyOnClose: `${FocusKeys.PAYMENT_CARD}-${first?.cardId}`,
      action: () => fill(amount, true),
    });
  }
  const followAnswer = useEffectEvent((isOpen: boolean) => {
    if (isAsked.current && !isOpen && !filled) onEnd();
  });
  useEffect(() => followAnswer(isOverlayOpen), [isOverlayOpen]);

  const begin = useEffectEvent(async (isWanted: () => boolean) => {
    const amount = getDefaultAmount(licence.amounts);
    let saved: SavedCard[] = [];
    try {
      if (!amount) throw notPaid('The plan has no price');
      saved = inOrder(await CardPaymentApi.savedCards());
      if (!isWanted()) return;
      if (saved.length === 0) {
        const address = websiteIn(translate('pinLoginUrl'));
        onEnd(
          ERROR_DESCRIPTION_LABELS.NO_CREDITCARDS_IN_USER_ACCOUNT,
          PURCHASE_LABELS.ADD_CARD_AT,
          { address },
        );
        return;
      }
      setCards(saved);
      await fill(amount);
    } catch (error) {
      if (!isWanted()) return;
      const failure = failureOf(error);
      const hadTrial = failure.messages?.includes(ERROR_TITLE_LABELS.FREETRIALDENIED);
      if (amount && hadTrial) askWithoutTrial(amount, saved);
      else onEnd(getErrorLabel(failure));
    }
  });
  useEffect(() => {
    let isOver = false;
    begin(() => !isOver);
    return () => {
      isOver = true;
    };
  }, []);
  return { cards, basket: filled?.basket, fillAgain };
}
