import { StyleSheet, View } from 'react-native';
import { AccessibilityLabels } from '../../../components/accessibilityLabels';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { $legible } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

interface Props {
  /** What the viewer has of the plan, if anything. */
  held?: string;
  /** What a press does, while one does anything. */
  action?: string;
  isActive: boolean;
}

/** The foot of a plan. It is always there, so that the prices of all plans stand in one line. */
export function LicenceBand({ held, action, isActive }: Props) {
  const color = action ? BLACK_COLOR : onPrimary;
  const { LICENSE_IS_ACTIVE, LICENSE_SELECT_A_PLAN } = AccessibilityLabels;
  return (
    <View style={[styles.band, held && styles.held, action && styles.lit]}>
      {held && !action && (
        <Icon name={IconName.CHECK_CIRCLE} width={em(1)} height={em(1)} fill={onPrimary} />
      )}
      <Text
        numberOfLines={1}
        accessibilityLabel={isActive ? LICENSE_IS_ACTIVE : LICENSE_SELECT_A_PLAN}
        style={[styles.text, { color }]}
      >
        {action ?? held}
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
  held: { backgroundColor: PRIMARY_COLOR },
  lit: { backgroundColor: WHITE_COLOR },
  text: { fontWeight: 'bold', textTransform: TEXT_TRANSFORM },
});
