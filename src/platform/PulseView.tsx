import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  /** Starts dim, and so takes turns with one that starts bright. */
  startsDim?: boolean;
  isStill?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A surface that dims and brightens without end; the graphics processor does so without new drawing. */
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
