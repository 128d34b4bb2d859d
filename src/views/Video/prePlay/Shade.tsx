import { StyleSheet, type ViewStyle } from 'react-native';
import { $fade } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { Gradient } from '../../../platform/Gradient';

const opacities = [0.85, 0.8, 0.75, 0.65, 0.35, 0.1, 0];

/** Lies behind a column of texts, which can then be read on any picture; the rest of it stays as it is. */
export const Shade = () => (
  <Gradient
    to="end"
    colors={opacities.map((opacity) => $fade(getTheme().BACKGROUND_COLOR, 1 - opacity))}
    style={styles.shade}
  />
);

/** Above the texts, until the picture is as it was. */
const RISE = em(9);

const styles = StyleSheet.create({
  shade: {
    position: 'absolute',
    top: -RISE,
    bottom: -Styles.GUTTER_LARGE,
    insetInlineStart: -Styles.GUTTER_LARGER,
    insetInlineEnd: -0.25 * Styles.DEVICE_WIDTH,
    mask: `linear-gradient(transparent, black ${RISE}px)`,
  } as ViewStyle,
});
