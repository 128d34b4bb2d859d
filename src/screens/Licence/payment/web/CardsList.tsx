import { FocusableElement } from '../../../../focus/FocusableElement';
import { FocusKeys } from '../../../../focus/focusKeys';
import { em } from '../../../../foundation/theme/metrics';
import { getTheme } from '../../../../foundation/theme/theme';
import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { Overlays } from '../../../../lib/store/overlay/overlays';
import { useTranslate } from '../../../../localisation/context';
import {
  BUTTON_LABELS,
  PURCHASE_LABELS,
  TRANSLATION_LABELS,
} from '../../../../localisation/labelKeys';
import { useOverlay } from '../../../../views/Overlay/OverlayContext';
import { CardStrip } from '../../row/CardStrip';
import type { Place } from '../../row/layout';
import { inWords, priceTexts } from '../../row/priceTexts';
import type { Basket, SavedCard } from './CardPaymentApi';
import { cardTextOf, chargeOf, PaymentCard } from './PaymentCard';

interface Props {
  place: Place;
  cards: SavedCard[];
  basket: Basket;
  /** What is being bought. */
  currentLicence: LicenceEntry;
  pay(card: SavedCard): Promise<void>;
}

/** The viewer's cards. A press on one asks whether it shall pay. */
export function CardsList({ cards, basket, currentLicence, place, pay }: Props) {
  const { translate } = useTranslate();
  const { openOverlay } = useOverlay();

  function ask(card: SavedCard) {
    const price = priceTexts(chargeOf(basket, currentLicence), translate);
    const question = {
      label: TRANSLATION_LABELS.CONFIRM_PAYMENT_TITLE,
      description: `${currentLicence.licence.name}\n${cardTextOf(card)}`,
      actionButtonLabel: `${translate(BUTTON_LABELS.BUY)} - ${inWords(price)}`,
      closeLabel: translate(BUTTON_LABELS.BACK),
      successLabel: translate(PURCHASE_LABELS.COMPLETE),
      action: () => pay(card),
    };
    // The cards below would run through the words.
    openOverlay(Overlays.GenericOverlay, question, { backgroundColor: BACKGROUND_COLOR });
  }

  return (
    <CardStrip
      data={cards}
      keyOf={({ cardId }) => cardId}
      cardSize={CARD_SIZE}
      place={place}
      renderCard={(card, index) => (
        <FocusableElement
          focusKey={`${FocusKeys.PAYMENT_CARD}-${card.cardId}`}
          accessibilityLabel={`${card.cardType} ${cardTextOf(card)}`}
          forceFocus={index === 0}
          disableZoom
          onEnterPress={() => ask(card)}
        >
          {(focused) => <PaymentCard {...{ focused, card, basket, currentLicence }} />}
        </FocusableElement>
      )}
    />
  );
}

const CARD_SIZE = { width: em(17) };
const { BACKGROUND_COLOR } = getTheme();
