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
import { FREE } from '../../../../lib/store/purchase/storeProducts';
import { useTranslate } from '../../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../../localisation/labelKeys';
import { getDefaultAmount, getPrice } from '../../amounts';
import { Price } from '../../row/Price';
import type { PriceParts } from '../../row/priceTexts';
import type { Basket, SavedCard } from './CardPaymentApi';

const iconNames: Partial<Record<string, IconName>> = IconName;

function getBrandIcon({ cardType = '' }: SavedCard): IconName {
  const icon = iconNames[cardType.toUpperCase()];
  return icon && icon in cardBrandIcons ? icon : IconName.CREDIT_CARD;
}

/** Returns the end of the card number and the expiry date, such as "***1111 | 3/2031". */
export function formatCard({ last4Digits = '', hasExpiryDate, ...card }: SavedCard): string {
  const expiry = hasExpiryDate ? ` | ${card.expiryMonth}/${card.expiryYear}` : '';
  return `***${last4Digits} ${expiry}`;
}

/**
 * Returns the price that is charged now. For a free trial, also returns the regular price that is
 * charged afterwards.
 */
export function getCharge({ total }: Basket, { licence }: LicenceEntry): PriceParts {
  const { type, purchaseStrategy, amounts } = licence;
  const regularAmount = getDefaultAmount(amounts);
  const isTrial =
    total.amount === 0 &&
    regularAmount?.amount !== 0 &&
    purchaseStrategy?.type === PurchaseStrategyType.SUBSCRIPTION;
  return {
    price: getPrice(total),
    licenceType: type,
    purchaseStrategy,
    trialPricing: isTrial ? { trialBillingPrice: FREE, paidPrice: getPrice(regularAmount) } : null,
  };
}

const Amount = ({ label, text }: { label: string; text: string }) => (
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

/** One of the viewer's credit cards, with the amount that would be charged to it. */
export function PaymentCard({ focused, card, currentLicence, basket }: Props) {
  const { translate } = useTranslate();
  return (
    <FocusIndicator focused={focused} disableZoom style={styles.card}>
      <View style={styles.row}>
        <Icon name={getBrandIcon(card)} height={em(1.5)} style={styles.brand} />
        {card.defaultCard && (
          <Text style={styles.label}>{translate(TRANSLATION_LABELS.DEFAULT_CARD)}</Text>
        )}
      </View>
      <Text numberOfLines={1} style={styles.number}>
        {formatCard(card)}
      </Text>
      <Amount label={translate(TRANSLATION_LABELS.AMOUNT)} text={getPrice(basket.subTotal)} />
      <Amount label={translate(TRANSLATION_LABELS.TAX)} text={getPrice(basket.tax)} />
      <Price {...getCharge(basket, currentLicence)} />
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
  // Display the brand on white: the colours of the logos are designed for a white background.
  brand: {
    padding: Styles.PADDING_SMALLER,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: WHITE_COLOR,
  },
  label: { color: TEXT_COLOR },
  number: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIG, fontWeight: 'bold' },
  sum: { color: WHITE_COLOR },
});
