import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  opacity: number;
  /** In milliseconds; 0 changes it at once. */
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Fades what it holds; the graphics processor does so without new drawing. */
export const FadeView = ({ opacity, duration = 300, style, children }: Props) => (
  <View
    style={[
      style,
      duration > 0 && styles.fading,
      { opacity, transitionDuration: `${duration}ms` } as ViewStyle,
    ]}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({
  fading: { transitionProperty: 'opacity', willChange: 'opacity' } as ViewStyle,
});
