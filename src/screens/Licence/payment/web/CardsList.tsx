import { StyleSheet, View } from 'react-native';
import { FocusableElement } from '../../../../focus/FocusableElement';
import { FocusKeys } from '../../../../focus/focusKeys';
import { em, Styles } from '../../../../foundation/theme/metrics';
import { getTheme } from '../../../../foundation/theme/theme';
import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { Overlays } from '../../../../lib/store/overlay/overlays';
import { useTranslate } from '../../../../localisation/context';
import {
  BUTTON_LABELS,
  PURCHASE_LABELS,
  TRANSLATION_LABELS,
} from '../../../../localisation/labelKeys';
import { List } from '../../../../platform/List';
import { useOverlay } from '../../../../views/Overlay/OverlayContext';
import { getPrice } from '../../amounts';
import { GAP } from '../../row/layout';
import { inWords, priceTexts } from '../../row/priceTexts';
import type { PaymentPlace } from '../PaymentWait';
import type { Basket, SavedCard } from './CardPaymentApi';
import { cardTextOf, PaymentCard } from './PaymentCard';

interface Props {
  place: PaymentPlace;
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
    const { name, purchaseStrategy } = currentLicence.licence;
    const price = priceTexts({ price: getPrice(basket.total), purchaseStrategy }, translate);
    const question = {
      label: TRANSLATION_LABELS.CONFIRM_PAYMENT_TITLE,
      description: `${name}\n${cardTextOf(card)}`,
      actionButtonLabel: `${translate(BUTTON_LABELS.BUY)} - ${inWords(price)}`,
      closeLabel: translate(BUTTON_LABELS.BACK),
      successLabel: translate(PURCHASE_LABELS.COMPLETE),
      action: () => pay(card),
    };
    // The cards below would run through the words.
    openOverlay(Overlays.GenericOverlay, question, { backgroundColor: BACKGROUND_COLOR });
  }

  return (
    <List
      horizontal
      data={cards}
      keyExtractor={({ cardId }) => cardId}
      renderItem={({ item, index }) => (
        <View style={[styles.card, index < cards.length - 1 && styles.beforeOthers]}>
          <FocusableElement
            focusKey={`${FocusKeys.PAYMENT_CARD}-${item.cardId}`}
            accessibilityLabel={`${item.cardType} ${cardTextOf(item)}`}
            forceFocus={index === 0}
            disableZoom
            onEnterPress={() => ask(item)}
          >
            {(focused) => <PaymentCard {...{ focused, basket, currentLicence }} card={item} />}
          </FocusableElement>
        </View>
      )}
      style={styles.list}
      contentContainerStyle={[
        styles.strip,
        { paddingHorizontal: place.margin, justifyContent: place.justifyContent },
      ]}
    />
  );
}

const { BACKGROUND_COLOR } = getTheme();
const styles = StyleSheet.create({
  list: { overflow: 'hidden' },
  // The glow around a card lies outside of it.
  strip: { paddingVertical: Styles.GUTTER },
  card: { width: em(17) },
  beforeOthers: { marginEnd: GAP },
});
