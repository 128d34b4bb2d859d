import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { textDirection } from './textDirection';

interface Props {
  /** How much of the view is seen, from where the reading begins; all of it unless given. */
  visibleWidth?: number;
  /** The whole of it. */
  width: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const towardsStart = textDirection.isRightToLeft ? 1 : -1;

/**
 * Uncovers what it holds, which is drawn whole all the time. The frame slides aside and the content
 * as far back, so that it stays in its place, and nothing is laid out or painted anew.
 */
export function RevealView({ visibleWidth, width, style, children }: Props) {
  const aside = towardsStart * (width - (visibleWidth ?? width));
  return (
    <View style={[styles.frame, style, { width, transform: [{ translateX: aside }] }]}>
      <View style={[styles.content, { transform: [{ translateX: -aside }] }]}>{children}</View>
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
