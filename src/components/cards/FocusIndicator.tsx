import { type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IsFramed } from '../../focus/IsFramed';
import { isPlaystation4 } from '../../foundation/identity';
import { focusFrame } from '../../foundation/theme/cardLooks';
import { isPlatformTvos } from '../../platform/detection';
import { AnimateScale } from '../animation/presetAnimations';

interface Props {
  focused?: boolean;
  /** Colour of the frame. By default, it is white. */
  color?: string;
  disableZoom?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * Marks the focused card with a frame and, on most devices, with a larger size. If the list around the
 * card displays the frame itself, nothing is added.
 */
export function FocusIndicator({ focused, color, disableZoom, style, children }: Props) {
  if (useContext(IsFramed)) return <View style={style}>{children}</View>;
  const look = [focused && styles.frame, style, focused && color && { outlineColor: color }];
  if (isPlatformTvos || isPlaystation4 || disableZoom) return <View style={look}>{children}</View>;
  return (
    <AnimateScale toValue={focused ? 1 : 0} style={look}>
      {children}
    </AnimateScale>
  );
}

const styles = StyleSheet.create({ frame: focusFrame });
