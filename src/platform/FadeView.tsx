import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  opacity: number;
  /** Duration of the fade in milliseconds. With 0, the opacity changes immediately. */
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Fades its children to a new opacity. The animation runs on the GPU, without further renders. */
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
