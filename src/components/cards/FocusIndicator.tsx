import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { isPlaystation4 } from '../../foundation/identity';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { isPlatformTvos } from '../../platform/detection';
import { AnimateScale } from '../animation/presetAnimations';

interface Props {
  focused?: boolean;
  /** Of the frame, in place of white. */
  color?: string;
  disableZoom?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Says which card has the focus: by a frame, and by its size where the set does not see to that. */
export function FocusIndicator({ focused, color, disableZoom, style, children }: Props) {
  const look = [focused && styles.frame, style, focused && color && { outlineColor: color }];
  if (isPlatformTvos || isPlaystation4 || disableZoom) return <View style={look}>{children}</View>;
  return (
    <AnimateScale toValue={focused ? 1 : 0} style={look}>
      {children}
    </AnimateScale>
  );
}

const styles = StyleSheet.create({
  // Not a border, which would push the neighbours aside.
  frame: {
    outlineWidth: Styles.BORDER,
    outlineStyle: 'solid',
    outlineColor: getTheme().WHITE_COLOR,
    borderRadius: Styles.BORDER_RADIUS_BIG,
    boxShadow: `0 0 ${Styles.GUTTER}px ${Styles.GUTTER_SMALLER}px rgba(255, 255, 255, 0.4)`,
  },
});
