import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { textDirection } from './textDirection';

const [start, end] = textDirection.isRightToLeft ? ['right', 'left'] : ['left', 'right'];
const sides = {
  top: 'top',
  bottom: 'bottom',
  start,
  end,
  bottomStart: `bottom ${start}`,
  bottomEnd: `bottom ${end}`,
};

interface Props {
  /** From the first to the last colour, in this direction; "end" is where the reading ends. */
  to: keyof typeof sides;
  colors: string[];
  /** How much of the view has the first colour before it changes. */
  delay?: `${number}%`;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function Gradient({ to, colors: [first, ...others], delay = '0%', style, children }: Props) {
  const paint = {
    backgroundImage: `linear-gradient(to ${sides[to]}, ${[`${first} ${delay}`, ...others].join(', ')})`,
  } as ViewStyle;
  return <View style={[paint, style]}>{children}</View>;
}
