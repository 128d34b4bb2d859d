import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { GLIDE_TIME, noteGlide } from './glides';
import { textDirection } from './textDirection';

export interface Glide {
  /** From where the reading begins: to the right in English, to the left in Arabic. */
  to(place: { x?: number; y?: number; isAtOnce?: boolean }): void;
}

interface Props {
  /** Where the view stands at first. From then on only the glide moves it: a drawing that began
   * before the last step would take it back. */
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

/** Whole pixels: between two, the picture under a shade would shine out at its edges. */
const pixelsTo = (x: number, y: number) => [Math.round(x * towardsEnd), Math.round(y)] as const;

/** Moves what it holds to a place; the graphics processor takes it there without new drawing. */
export function GlideView({ x = 0, y = 0, glide, style, children }: Props) {
  const view = useRef<View>(null);
  const [start] = useState(() => {
    const [translateX, translateY] = pixelsTo(x, y);
    return { transform: [{ translateX }, { translateY }] };
  });
  useImperativeHandle(glide, () => ({
    to({ x = 0, y = 0, isAtOnce = false }) {
      const element = view.current as unknown as HTMLElement;
      const [right, down] = pixelsTo(x, y);
      noteGlide(element, right, down);
      element.style.transitionProperty = isAtOnce ? 'none' : 'transform';
      element.style.transform = `translateX(${right}px) translateY(${down}px)`;
    },
  }));
  return (
    <View ref={view} style={[motion, style, start]}>
      {children}
    </View>
  );
}
