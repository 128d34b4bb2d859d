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
  /**
   * The side or corner with the last colour. `end` is the right side, or the left one in right-to-left
   * languages.
   */
  to: keyof typeof sides;
  colors: string[];
  /**
   * How much of the view keeps the first colour, for example "40%". The gradient begins after this
   * part.
   */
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
