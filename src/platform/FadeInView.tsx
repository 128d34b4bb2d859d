import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Fades its children in when it mounts. The animation runs on the GPU, without further renders. */
export const FadeInView = ({ style, children }: Props) => (
  <View style={[styles.fading, style]}>{children}</View>
);

const styles = StyleSheet.create({
  fading: {
    animationKeyframes: { from: { opacity: 0 }, to: { opacity: 1 } },
    animationDuration: '500ms',
    animationTimingFunction: 'ease-out',
  } as ViewStyle,
});
