import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';

interface Props {
  opacity: number;
  /** There at once. */
  isSudden?: boolean;
  children?: ReactNode;
}

const motion = {
  transitionProperty: 'opacity',
  transitionDuration: '300ms',
  willChange: 'opacity',
} as ViewStyle;

/** Fades what it holds; the graphics processor does so without new drawing. */
export const FadeView = ({ opacity, isSudden, children }: Props) => (
  <View style={[!isSudden && motion, { opacity }]}>{children}</View>
);
