/*
 * Draws the card of one plan: title, description, price, and a band at the bottom. The description
 * takes the height that the others leave and cuts its text to whole lines. `ItemLicence` passes
 * all its props on to `Band`, which works out its label and colours from the licence status, the
 * focus and the price. No state is kept except the measured number of lines.
 */
import { useState } from 'react';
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
import { LicenceStatus } from '../../lib/store/licence/vocabulary';
import { useTranslate } from '../../localisation/context';
import { IAP_LABELS } from '../../localisation/labelKeys';
import { parseTrialPricingDetails } from './licenceRules';
import { Price } from './Price';
import type { PriceParts } from './priceTexts';

/**
 * `trialPricing` is left out because callers pass the raw `offerDetails`, from which `ItemLicence`
 * derives it.
 */
interface Props extends Omit<PriceParts, 'trialPricing'> {
  focused: boolean;
  title?: string;
  description?: string;
  priceIsLoading: boolean;
  licenceStatus?: { status?: string };
  /** The key of what a press does. */
  purchaseLabel: string;
  offerDetails?: PricingPhase[] | null;
}

/**
 * A status that isn't listed gives undefined, which `Band` takes to mean that the viewer doesn't
 * have the plan.
 */
const heldLabels: Partial<Record<string, string>> = {
  [LicenceStatus.ACTIVE]: IAP_LABELS.ACTIVE,
  [LicenceStatus.TRIAL_ACTIVE]: IAP_LABELS.TRIAL_STARTED,
};

/** Says that the viewer has the plan, or what a press on it does. Its place is always kept. */
function Band({ focused, price, priceIsLoading, licenceStatus, purchaseLabel }: Props) {
  const { translate } = useTranslate();
  const status = licenceStatus?.status ?? '';
  const held = heldLabels[status];
  // Only `ACTIVE` rules out buying. During a trial the plan counts as held and can still be
  // bought, so a focused band may be both `held` and `isLit`.
  const canBuy = price && !priceIsLoading && status !== LicenceStatus.ACTIVE;
  const isLit = focused && canBuy;
  const color = isLit ? BLACK_COLOR : onPrimary;
  // The order of the styles matters: for a focused trial, `lit` comes after `held` and its white
  // background wins, matching the black text. The label is still that of the trial, because `held`
  // takes precedence over `purchaseLabel`. With neither, the band is empty but keeps its fixed
  // height, so moving the focus doesn't shift the content above.
  return (
    <View style={[styles.band, held && styles.held, isLit && styles.lit]}>
      {held && <Icon name={IconName.CHECK_CIRCLE} width={em(1)} height={em(1)} fill={color} />}
      {(held || isLit) && (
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

/** As many whole lines as there is room for. */
function Description({ text }: { text?: string }) {
  // Zero until the empty box has been measured, so the first render displays no text. A box 3.6
  // line heights tall then gives 3 lines; one shorter than a single line gives 0 and the text
  // stays hidden.
  const [lines, setLines] = useState(0);
  return (
    <View
      onLayout={({ nativeEvent }) => setLines(Math.floor(nativeEvent.layout.height / LINE_HEIGHT))}
      style={styles.description}
    >
      {lines > 0 && (
        <Text numberOfLines={lines} style={styles.text}>
          {text}
        </Text>
      )}
    </View>
  );
}

/** A plan: what it gives, what it costs, and whether the viewer has it. */
export function ItemLicence(props: Props) {
  const { focused, title, description, offerDetails } = props;
  const { price, licenceType, purchaseStrategy, priceIsLoading } = props;
  // Stricter than `held` in `Band`: a running trial doesn't count here, so its price and trial
  // details are still passed on. With an active plan, the price appears only if there is one.
  // Otherwise `Price` is rendered even without a price, and receives `priceIsLoading` too.
  const isHeld = props.licenceStatus?.status === LicenceStatus.ACTIVE;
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
        <Description text={description} />
        {/* Whoever has the plan is offered no trial, and may have it from elsewhere. */}
        {(price || !isHeld) && (
          <Price
            {...{ price, licenceType, purchaseStrategy, priceIsLoading }}
            trialPricing={isHeld ? null : parseTrialPricingDetails(offerDetails)}
          />
        )}
      </View>
      <Band {...props} />
    </FocusIndicator>
  );
}

const { PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR, TEXT_COLOR, TAB_NAV_COLOR, TEXT_TRANSFORM } =
  getTheme();
/**
 * Used both to count the lines that fit and as the `lineHeight` of the text. If the two differed,
 * the description could be cut through a line or leave room unused. It has to be declared before
 * `styles`, which reads it immediately.
 */
const LINE_HEIGHT = em(1.4);
/**
 * Colour of the band's icon and label whenever it isn't lit, chosen for the `PRIMARY_COLOR`
 * background of `held`.
 */
const onPrimary = $legible(PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR);

const styles = StyleSheet.create({
  card: {
    flex: 1,
    overflow: 'hidden',
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: TAB_NAV_COLOR,
  },
  content: { flex: 1, padding: Styles.GUTTER },
  title: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIG, fontWeight: 'bold' },
  description: { flex: 1, marginVertical: Styles.GUTTER_SMALL },
  text: { color: TEXT_COLOR, fontSize: Styles.FONT_SIZE, lineHeight: LINE_HEIGHT },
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
