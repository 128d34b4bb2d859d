import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { AccessibilityLabels } from '../../components/accessibilityLabels';
import { FocusIndicator } from '../../components/cards/FocusIndicator';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { $legible } from '../../foundation/theme/colors';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { PricingPhase } from '../../lib/store/licence/model';
import { LicenceStatus, LicenceType } from '../../lib/store/licence/vocabulary';
import { useTranslate } from '../../localisation/context';
import { IAP_LABELS } from '../../localisation/labelKeys';
import { parseTrialPricingDetails } from './licenceRules';
import { Price } from './Price';
import type { PriceParts } from './priceTexts';

interface Props extends Omit<PriceParts, 'trialPricing'> {
  focused: boolean;
  title?: string;
  description?: string;
  priceIsLoading: boolean;
  licenceStatus?: { status?: string };
  /** The key of what a press does. */
  purchaseLabel: string;
  offerDetails?: PricingPhase[] | null;
  /** How many lines of the description there is room for. */
  descriptionLines: number;
}

const heldLabels: Partial<Record<string, string>> = {
  [LicenceStatus.ACTIVE]: IAP_LABELS.ACTIVE,
  [LicenceStatus.TRIAL_ACTIVE]: IAP_LABELS.TRIAL_STARTED,
};

/** Says that the viewer has the plan, or what a press on it does. */
function Band({ focused, licenceStatus, purchaseLabel }: Props) {
  const { translate } = useTranslate();
  const status = licenceStatus?.status ?? '';
  const held = heldLabels[status];
  const isLit = focused && status !== LicenceStatus.ACTIVE;
  const color = isLit ? BLACK_COLOR : onPrimary;
  return (
    <View style={[styles.band, held && styles.held, isLit && styles.lit]}>
      {held && <Icon name={IconName.CHECK_CIRCLE} width={em(1)} height={em(1)} fill={color} />}
      {(held || focused) && (
        <Text
          numberOfLines={1}
          accessibilityLabel={
            status === LicenceStatus.ACTIVE
              ? AccessibilityLabels.LICENSE_IS_ACTIVE
              : AccessibilityLabels.LICENSE_SELECT_A_PLAN
          }
          style={[styles.label, { color }]}
        >
          {translate(held ?? purchaseLabel)}
        </Text>
      )}
    </View>
  );
}

/** A plan: what it gives, what it costs, and whether the viewer has it. */
export const ItemLicence = memo(function ItemLicence(props: Props) {
  const { focused, title, description, descriptionLines, offerDetails } = props;
  const { price, licenceType, purchaseStrategy, priceIsLoading } = props;
  return (
    <FocusIndicator focused={focused} disableZoom style={styles.card}>
      <View style={styles.content}>
        {title && (
          <Text
            numberOfLines={2}
            accessibilityLabel={`${AccessibilityLabels.LICENSE_TITLE} ${title}`}
            style={styles.title}
          >
            {title}
          </Text>
        )}
        {description && (
          <Text numberOfLines={descriptionLines} style={styles.description}>
            {description}
          </Text>
        )}
        <View style={styles.price}>
          <Price
            {...{ price, licenceType, purchaseStrategy, priceIsLoading }}
            trialPricing={parseTrialPricingDetails(offerDetails)}
          />
        </View>
      </View>
      {(price || licenceType === LicenceType.FREE) && <Band {...props} />}
    </FocusIndicator>
  );
});

const { PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR, TEXT_COLOR, TAB_NAV_COLOR, TEXT_TRANSFORM } =
  getTheme();
const onPrimary = $legible(PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR);

const styles = StyleSheet.create({
  card: {
    flex: 1,
    overflow: 'hidden',
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: TAB_NAV_COLOR,
  },
  content: { flex: 1, padding: Styles.GUTTER },
  title: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIGGER, fontWeight: 'bold' },
  description: {
    marginTop: Styles.GUTTER_SMALL,
    color: TEXT_COLOR,
    fontSize: Styles.FONT_SIZE,
    lineHeight: em(1.4),
  },
  price: { flex: 1, justifyContent: 'flex-end' },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Styles.GUTTER_SMALL,
    height: Styles.BUTTON_HEIGHT,
    paddingHorizontal: Styles.GUTTER,
  },
  held: { backgroundColor: PRIMARY_COLOR },
  lit: { backgroundColor: WHITE_COLOR },
  label: { fontWeight: 'bold', textTransform: TEXT_TRANSFORM },
});
