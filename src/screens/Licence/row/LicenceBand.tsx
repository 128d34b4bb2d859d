import { StyleSheet, View } from 'react-native';
import { AccessibilityLabels } from '../../../components/accessibilityLabels';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { $legible } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

interface Props {
  /**
   * The translated status of the viewer's plan, such as "Active". Undefined if the viewer doesn't have
   * it.
   */
  status?: string;
  /** The translated label of what a press does. It replaces the status while the card has the focus. */
  action?: string;
  isActive: boolean;
}

/**
 * The bar at the bottom of a plan's card. It is rendered even without a text, so that the prices of all
 * cards are aligned.
 */
export function LicenceBand({ status, action, isActive }: Props) {
  const color = action ? BLACK_COLOR : onPrimary;
  const { LICENSE_IS_ACTIVE, LICENSE_SELECT_A_PLAN } = AccessibilityLabels;
  return (
    <View style={[styles.band, status && styles.status, action && styles.withAction]}>
      {status && !action && (
        <Icon name={IconName.CHECK_CIRCLE} width={em(1)} height={em(1)} fill={onPrimary} />
      )}
      <Text
        numberOfLines={1}
        accessibilityLabel={isActive ? LICENSE_IS_ACTIVE : LICENSE_SELECT_A_PLAN}
        style={[styles.text, { color }]}
      >
        {action ?? status}
      </Text>
    </View>
  );
}

const { PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR, TEXT_TRANSFORM } = getTheme();
const onPrimary = $legible(PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR);

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Styles.GUTTER_SMALL,
    height: Styles.BUTTON_HEIGHT,
    paddingHorizontal: Styles.GUTTER,
  },
  status: { backgroundColor: PRIMARY_COLOR },
  withAction: { backgroundColor: WHITE_COLOR },
  text: { fontWeight: 'bold', textTransform: TEXT_TRANSFORM },
});
