import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  scale: number;
  /** In milliseconds. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Enlarges what it holds; the graphics processor does so without new drawing. */
export const ZoomView = ({ scale, duration, style, children }: Props) => (
  <View
    style={[
      styles.zooming,
      { transform: [{ scale }], transitionDuration: `${duration}ms` } as ViewStyle,
      style,
    ]}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({
  zooming: { transitionProperty: 'transform', willChange: 'transform' } as ViewStyle,
});
