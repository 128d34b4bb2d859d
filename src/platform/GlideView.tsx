import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

interface Props {
  x?: number;
  y?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const glide = {
  transitionProperty: 'transform',
  transitionDuration: '220ms',
  transitionTimingFunction: 'cubic-bezier(0.2, 0.8, 0.3, 1)',
  willChange: 'transform',
} as ViewStyle;

/** Moves what it holds to a place; the graphics processor takes it there without new drawing. */
export function GlideView({ x = 0, y = 0, style, children }: Props) {
  const place = { transform: [{ translateX: x }, { translateY: y }] };
  return <View style={[glide, style, place]}>{children}</View>;
}
