import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

interface Props {
  /** From the first to the last colour, in this direction. */
  to: 'top' | 'bottom' | 'left' | 'right';
  colors: string[];
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function Gradient({ to, colors, style, children }: Props) {
  const paint = { backgroundImage: `linear-gradient(to ${to}, ${colors.join(', ')})` } as ViewStyle;
  return <View style={[paint, style]}>{children}</View>;
}
