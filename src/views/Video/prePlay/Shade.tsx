import { StyleSheet, type ViewStyle } from 'react-native';
import { $fade } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { Gradient } from '../../../platform/Gradient';

/** Above and beside the texts, until the picture is as it was. */
const RISE = em(9);
const TAIL = 0.16 * Styles.DEVICE_WIDTH;

/** White texts, and those on buttons of glass, can just be read on a white picture. */
const OPACITY = 0.63;

/** From nothing to the whole, without an edge that the eye would find. */
const steps = [0, 0.16, 0.5, 0.84, 1];

const veil = (share: number) => $fade(getTheme().BACKGROUND_COLOR, 1 - share * OPACITY);

/** Lies behind a column of texts, which can then be read on any picture; the rest of it stays as it is. */
export const Shade = () => (
  <Gradient
    to="end"
    colors={[
      veil(1),
      `${veil(1)} calc(100% - ${TAIL}px)`,
      ...steps.toReversed().slice(1).map(veil),
    ]}
    style={styles.shade}
  />
);

const styles = StyleSheet.create({
  shade: {
    position: 'absolute',
    top: -RISE,
    bottom: -Styles.GUTTER_LARGE,
    insetInlineStart: -Styles.GUTTER_LARGER,
    insetInlineEnd: -TAIL,
    mask: `linear-gradient(${steps.map((share) => `rgb(0 0 0 / ${share})`)} ${RISE}px)`,
  } as ViewStyle,
});
