/*
 * Draws one box from two independent flags: one adds the dot, the other highlights the border. The
 * digit itself isn't passed in. When the PIN is complete, the last box is both filled and active.
 */
import { StyleSheet, View } from 'react-native';
import { em, Styles } from '../../../../foundation/theme/metrics';
import { getTheme } from '../../../../foundation/theme/theme';

interface Props {
  isFilled: boolean;
  isActive: boolean;
}

/** The box for one digit of the PIN. It displays a dot in place of the digit. */
export const PinTextbox = ({ isFilled, isActive }: Props) => (
  <View style={[styles.box, isActive && styles.active]}>
    {isFilled && <View style={styles.mark} />}
  </View>
);

/**
 * Read once when the module loads, so a later theme change wouldn't reach these styles.
 */
const { GREY_COLOR, WHITE_COLOR } = getTheme();
const MARK = em(1);

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    width: em(3.5),
    height: em(5),
    borderWidth: 1,
    borderColor: GREY_COLOR,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
  },
  active: { borderWidth: 2, borderColor: WHITE_COLOR },
  mark: { width: MARK, height: MARK, borderRadius: MARK / 2, backgroundColor: WHITE_COLOR },
});
