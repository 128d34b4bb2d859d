import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { GLIDE_TIME, noteGlide } from './glides';
import { textDirection } from './textDirection';

export interface Glide {
  /** Goes there at once; the next drawing must ask for the same place. */
  to(place: { x?: number; y?: number }): void;
}

interface Props {
  /** From where the reading begins: to the right in English, to the left in Arabic. */
  x?: number;
  y?: number;
  glide?: Ref<Glide>;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const motion = {
  transitionProperty: 'transform',
  transitionDuration: `${GLIDE_TIME}ms`,
  transitionTimingFunction: 'cubic-bezier(0.2, 0.8, 0.3, 1)',
  willChange: 'transform',
} as ViewStyle;

const towardsEnd = textDirection.isRightToLeft ? -1 : 1;

/** Moves what it holds to a place; the graphics processor takes it there without new drawing. */
export function GlideView({ x = 0, y = 0, glide, style, children }: Props) {
  const view = useRef<View>(null);
  useImperativeHandle(glide, () => ({
    to({ x = 0, y = 0 }) {
      const element = view.current as unknown as HTMLElement;
      noteGlide(element, x * towardsEnd, y);
      element.style.transform = `translateX(${x * towardsEnd}px) translateY(${y}px)`;
    },
  }));
  const place = { transform: [{ translateX: x * towardsEnd }, { translateY: y }] };
  return (
    <View ref={view} style={[motion, style, place]}>
      {children}
    </View>
  );
}
