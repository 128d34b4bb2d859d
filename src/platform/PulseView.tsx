import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  /** Whether the animation begins dim, so that views beside each other can pulse in turn. */
  startsDim?: boolean;
  isStill?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * Dims and brightens its children in an endless loop. The animation runs on the GPU, without further
 * renders.
 */
export const PulseView = ({ startsDim, isStill, style, children }: Props) => (
  <View
    style={[
      style,
      startsDim && styles.dim,
      !isStill && styles.pulsing,
      !isStill && startsDim && styles.brightening,
    ]}
  >
    {children}
  </View>
);

const DIM = { opacity: 0.4 };

const styles = StyleSheet.create({
  dim: DIM,
  pulsing: {
    animationKeyframes: { from: { opacity: 1 }, to: DIM },
    animationDirection: 'alternate',
    animationDuration: '800ms',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  } as ViewStyle,
  brightening: { animationDirection: 'alternate-reverse' } as ViewStyle,
});
