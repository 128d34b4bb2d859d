import { StyleSheet, type ViewStyle } from 'react-native';
import { $fade } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { Gradient } from '../../../platform/Gradient';

/** Height over which the shade behind the texts fades out above them, in pixels. */
const TOP_FADE = em(9);
/** Width over which the shade behind the texts fades out beside them, in pixels. */
const SIDE_FADE = 0.16 * Styles.DEVICE_WIDTH;

/**
 * Maximum opacity of the shade behind the texts. It is just enough to read white texts on a white
 * image.
 */
const OPACITY = 0.63;

/**
 * Steps of the gradient, as fractions of the maximum opacity. They form a curve without a visible edge.
 */
const steps = [0, 0.16, 0.5, 0.84, 1];

const shadeColor = (share: number) => $fade(getTheme().BACKGROUND_COLOR, 1 - share * OPACITY);

/** A dark gradient behind a column of texts, so that the texts are readable on any image. */
export const Shade = () => (
  <Gradient
    to="end"
    colors={[
      shadeColor(1),
      `${shadeColor(1)} calc(100% - ${SIDE_FADE}px)`,
      ...steps.toReversed().slice(1).map(shadeColor),
    ]}
    style={styles.shade}
  />
);

const styles = StyleSheet.create({
  shade: {
    position: 'absolute',
    top: -TOP_FADE,
    bottom: -Styles.GUTTER_LARGE,
    insetInlineStart: -Styles.GUTTER_LARGER,
    insetInlineEnd: -SIDE_FADE,
    mask: `linear-gradient(${steps.map((share) => `rgb(0 0 0 / ${share})`)} ${TOP_FADE}px)`,
  } as ViewStyle,
});
