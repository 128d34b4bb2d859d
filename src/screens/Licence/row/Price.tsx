/*
 * Displays the price of a plan in up to two lines, or a loader while the price is being fetched.
 * `getPriceTexts` turns the price parts into translated texts, and this component only arranges
 * and styles them.
 */
import { StyleSheet, View } from 'react-native';
import { Loader } from '../../../components/Loader';
import { Text } from '../../../components/Text';
import { $legible } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { getPriceTexts, type PriceParts } from './priceTexts';

interface Props extends PriceParts {
  /**
   * Kept apart from the price parts by the rest pattern below, so that `getPriceTexts` receives
   * only the latter.
   */
  priceIsLoading?: boolean;
}

/** The price of a plan. If the plan starts with a free trial, a line above the price says so. */
export function Price({ priceIsLoading, ...parts }: Props) {
  // Must stay above the early return: React needs the same hooks in each render, and
  // `priceIsLoading` changes between renders.
  const { translate } = useTranslate();
  // `LicencesRow` sets this only for a plan without a store price, so a known price stays visible
  // while prices are fetched again.
  if (priceIsLoading) {
    return <Loader size={Styles.ICON_SIZE_XLARGE} containerStyle={styles.loader} />;
  }
  // `price` is the text to display, even if the plan has no price. Whether there is one is told by
  // `parts.price`, which therefore selects the style below.
  const { trial, price, period } = getPriceTexts(parts, translate);
  return (
    <View style={styles.lines}>
      {trial && (
        <View style={styles.line}>
          <Text style={styles.free}>{trial.price}</Text>
          {trial.period && <Text style={styles.period}>{trial.period}</Text>}
          <Text style={styles.separator}>{trial.separator}</Text>
        </View>
      )}
      <View style={styles.line}>
        <Text style={parts.price ? styles.price : styles.unavailable}>{price}</Text>
        {period && <Text style={styles.period}>{period}</Text>}
      </View>
    </View>
  );
}

const { PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR, TEXT_COLOR } = getTheme();

/**
 * The texts of a line differ in size, so they are aligned by their baselines. A long period wraps
 * below the price instead of being squeezed beside it. The loader is placed at the start, where
 * the price will appear.
 */
const styles = StyleSheet.create({
  loader: { position: 'relative', inset: 'auto', alignItems: 'flex-start' },
  lines: { gap: Styles.GUTTER_SMALLER },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: Styles.PADDING_SMALLER,
  },
  free: {
    paddingVertical: Styles.PADDING_SMALLEST,
    paddingHorizontal: Styles.PADDING_SMALLER,
    borderRadius: Styles.BORDER_RADIUS,
    backgroundColor: PRIMARY_COLOR,
    color: $legible(PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR),
    fontSize: Styles.FONT_SIZE_SMALL,
    fontWeight: 'bold',
  },
  price: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_X_BIGGER, fontWeight: 'bold' },
  period: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_SMALL },
  separator: { fontSize: Styles.FONT_SIZE_SMALL },
  unavailable: { color: TEXT_COLOR, fontSize: Styles.FONT_SIZE_BIG },
});
