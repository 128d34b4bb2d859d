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
import { CardRow } from '../../row/CardRow';
import type { RowLayout } from '../../row/layout';
import { getPriceTexts, joinPriceTexts } from '../../row/priceTexts';
import type { Basket, SavedCard } from './CardPaymentApi';
import { formatCard, getCharge, PaymentCard } from './PaymentCard';

interface Props {
  layout: RowLayout;
  cards: SavedCard[];
  basket: Basket;
  /** The plan that the viewer buys. */
  currentLicence: LicenceEntry;
  pay(card: SavedCard): Promise<void>;
}

/** The viewer's credit cards. A press on one opens a dialog that asks to confirm the payment. */
export function CardsList({ cards, basket, currentLicence, layout, pay }: Props) {
  const { translate } = useTranslate();
  const { openOverlay } = useOverlay();

  function openConfirmation(card: SavedCard) {
    const price = getPriceTexts(getCharge(basket, currentLicence), translate);
    const question = {
      label: TRANSLATION_LABELS.CONFIRM_PAYMENT_TITLE,
      description: `${currentLicence.licence.name}\n${formatCard(card)}`,
      actionButtonLabel: `${translate(BUTTON_LABELS.BUY)} - ${joinPriceTexts(price)}`,
      closeLabel: translate(BUTTON_LABELS.BACK),
      successLabel: translate(PURCHASE_LABELS.COMPLETE),
      isGuarded: true,
      action: () => pay(card),
    };
    // Use an opaque background: by default, the cards would be visible behind the dialog.
    openOverlay(Overlays.GenericOverlay, question, { backgroundColor: BACKGROUND_COLOR });
  }

  return (
    <CardRow
      data={cards}
      keyOf={({ cardId }) => cardId}
      cardSize={CARD_SIZE}
      layout={layout}
      renderCard={(card, index) => (
        <FocusableElement
          focusKey={`${FocusKeys.PAYMENT_CARD}-${card.cardId}`}
          accessibilityLabel={`${card.cardType ?? ''} ${formatCard(card)}`}
          forceFocus={index === 0}
          disableZoom
          onEnterPress={() => openConfirmation(card)}
        >
          {(focused) => <PaymentCard {...{ focused, card, basket, currentLicence }} />}
        </FocusableElement>
      )}
    />
  );
}

const CARD_SIZE = { width: em(17) };
const { BACKGROUND_COLOR } = getTheme();
