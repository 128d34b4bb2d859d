import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

/** Rotates its children in an endless loop. The animation runs on the GPU, without further renders. */
export function SpinView({ children }: { children: ReactNode }) {
  return <View style={styles.turning}>{children}</View>;
}

const styles = StyleSheet.create({
  turning: {
    animationDuration: '1500ms',
    animationIterationCount: 'infinite',
    animationKeyframes: {
      from: { transform: 'rotate(0deg)' },
      to: { transform: 'rotate(360deg)' },
    },
    animationTimingFunction: 'linear',
  } as ViewStyle,
});
