import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { $fade } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

interface Props {
  focused?: boolean;
  isBright?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The background of a programme or of a gap, with a frame while it has the focus. */
export const EPGPanel = ({ focused, isBright, style, children }: Props) => (
  <View style={[styles.panel, isBright && styles.bright, focused && styles.focused, style]}>
    {children}
    {focused && <View style={styles.frame} />}
  </View>
);

const { WHITE_COLOR, BACKGROUND_COLOR } = getTheme();
const styles = StyleSheet.create({
  // Draw the border inside the panel, because rows cut off what exceeds them. Without the focus, the
  // border has the colour of the background and looks like a gap between two programmes.
  panel: {
    // Let the pointer pass through the panel: the panel of a focused short programme covers its
    // neighbours.
    pointerEvents: 'none',
    height: '100%',
    overflow: 'hidden',
    borderWidth: Styles.BORDER,
    borderColor: BACKGROUND_COLOR,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: $fade(WHITE_COLOR, 0.85),
  },
  bright: { backgroundColor: $fade(WHITE_COLOR, 0.7) },
  focused: {
    borderColor: WHITE_COLOR,
    backgroundColor: BACKGROUND_COLOR,
    boxShadow: `0 0 ${Styles.GUTTER}px ${BACKGROUND_COLOR}`,
  },
  // Add a second border above the content of a focused panel, so that the frame is wider and no image
  // covers it.
  frame: {
    position: 'absolute',
    inset: 0,
    borderWidth: Styles.BORDER_SMALL,
    borderColor: WHITE_COLOR,
  },
});
