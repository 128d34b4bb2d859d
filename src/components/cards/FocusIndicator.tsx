import { type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IsFramed } from '../../focus/IsFramed';
import { isPlaystation4 } from '../../foundation/identity';
import { focusFrame } from '../../foundation/theme/cardLooks';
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
