import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  scale: number;
  /** Duration of the animation in milliseconds. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Scales its children. The animation runs on the GPU, without further renders. */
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
