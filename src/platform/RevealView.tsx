import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { textDirection } from './textDirection';

interface Props {
  /**
   * Width of the visible part in pixels. It begins at the left edge, or at the right one in
   * right-to-left languages. By default, everything is visible.
   */
  visibleWidth?: number;
  /** Width of the whole content in pixels. */
  width: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const towardsStart = textDirection.isRightToLeft ? 1 : -1;

/**
 * Displays only the first part of its children, `visibleWidth` pixels wide. When the width changes, the
 * children stay in place, and nothing has to be laid out again.
 */
export function RevealView({ visibleWidth, width, style, children }: Props) {
  const hiddenWidth = towardsStart * (width - (visibleWidth ?? width));
  return (
    <View style={[styles.frame, style, { width, transform: [{ translateX: hiddenWidth }] }]}>
      <View style={[styles.content, { transform: [{ translateX: -hiddenWidth }] }]}>
        {children}
      </View>
    </View>
  );
}

const sliding = {
  transitionProperty: 'transform',
  transitionDuration: '180ms',
  willChange: 'transform',
} as ViewStyle;

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', ...sliding },
  content: { height: '100%', ...sliding },
});
