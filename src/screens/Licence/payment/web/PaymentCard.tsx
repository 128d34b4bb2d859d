import { StyleSheet, View } from 'react-native';
import { FocusIndicator } from '../../../../components/cards/FocusIndicator';
import { Icon } from '../../../../components/icons/Icon';
import { IconName } from '../../../../components/icons/iconNames';
import { cardBrandIcons } from '../../../../components/icons/registry';
import { Text } from '../../../../components/Text';
import { em, Styles } from '../../../../foundation/theme/metrics';
import { getTheme } from '../../../../foundation/theme/theme';
import type { LicenceEntry } from '../../../../lib/store/licence/model';
import { PurchaseStrategyType } from '../../../../lib/store/licence/vocabulary';
import { FREE_PRICE } from '../../../../lib/store/purchase/storeProducts';
import { useTranslate } from '../../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../../localisation/labelKeys';
import { getDefaultAmount, getPrice } from '../../amounts';
import { Price } from '../../row/Price';
import type { PriceParts } from '../../row/priceTexts';
import type { Basket, SavedCard } from './CardPaymentApi';

const names: Partial<Record<string, IconName>> = IconName;

function brandIconOf({ cardType = '' }: SavedCard): IconName {
  const icon = names[cardType.toUpperCase()];
  return icon && icon in cardBrandIcons ? icon : IconName.CREDIT_CARD;
}

/** What is known of the number, and until when the card holds. */
export function cardTextOf({ last4Digits = '', hasExpiryDate, ...card }: SavedCard): string {
  const expiry = hasExpiryDate ? ` | ${card.expiryMonth}/${card.expiryYear}` : '';
  return `***${last4Digits} ${expiry}`;
}

/** Returns what the card is charged: after a free trial, the price that the plan has then. */
export function chargeOf({ total }: Basket, { licence }: LicenceEntry): PriceParts {
  const { type, purchaseStrategy, amounts } = licence;
  const lasting = getDefaultAmount(amounts);
  const isTrial =
    total.amount === 0 &&
    lasting?.amount !== 0 &&
    purchaseStrategy?.type === PurchaseStrategyType.SUBSCRIPTION;
  return {
    price: getPrice(total),
    licenceType: type,
    purchaseStrategy,
    trialPricing: isTrial ? { trialBillingPrice: FREE_PRICE, paidPrice: getPrice(lasting) } : null,
  };
}

const Sum = ({ label, text }: { label: string; text: string }) => (
  <View style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    <Text style={styles.sum}>{text}</Text>
  </View>
);

interface Props {
  focused: boolean;
  card: SavedCard;
  currentLicence: LicenceEntry;
  basket: Basket;
}

/** A saved card, and what a press on it would cost. */
export function PaymentCard({ focused, card, currentLicence, basket }: Props) {
  const { translate } = useTranslate();
  return (
    <FocusIndicator focused={focused} disableZoom style={styles.card}>
      <View style={styles.row}>
        <Icon name={brandIconOf(card)} height={em(1.5)} style={styles.brand} />
        {card.defaultCard && (
          <Text style={styles.label}>{translate(TRANSLATION_LABELS.DEFAULT_CARD)}</Text>
        )}
      </View>
      <Text numberOfLines={1} style={styles.number}>
        {cardTextOf(card)}
      </Text>
      <Sum label={translate(TRANSLATION_LABELS.AMOUNT)} text={getPrice(basket.subTotal)} />
      <Sum label={translate(TRANSLATION_LABELS.TAX)} text={getPrice(basket.tax)} />
      <Price {...chargeOf(basket, currentLicence)} />
    </FocusIndicator>
  );
}

const { WHITE_COLOR, TEXT_COLOR, TAB_NAV_COLOR } = getTheme();
const styles = StyleSheet.create({
  card: {
    gap: Styles.GUTTER_SMALL,
    padding: Styles.GUTTER,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: TAB_NAV_COLOR,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  // Their colours are made for paper.
  brand: {
    padding: Styles.PADDING_SMALLER,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: WHITE_COLOR,
  },
  label: { color: TEXT_COLOR },
  number: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIG, fontWeight: 'bold' },
  sum: { color: WHITE_COLOR },
});
