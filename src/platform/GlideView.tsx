import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { GLIDE_DURATION_MS, recordGlide } from './glides';
import { textDirection } from './textDirection';

export interface Glide {
  /**
   * Moves the view to an offset in pixels. A positive `x` means to the right, or to the left in
   * right-to-left languages.
   */
  moveTo(offset: { x?: number; y?: number; isImmediate?: boolean }): void;
}

interface Props {
  /** Initial offset in pixels. Later changes of this property have no effect: call `moveTo` instead. */
  x?: number;
  y?: number;
  glide?: Ref<Glide>;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const motion = {
  transitionProperty: 'transform',
  transitionDuration: `${GLIDE_DURATION_MS}ms`,
  transitionTimingFunction: 'cubic-bezier(0.2, 0.8, 0.3, 1)',
  willChange: 'transform',
} as ViewStyle;

const towardsEnd = textDirection.isRightToLeft ? -1 : 1;

/**
 * Converts an offset to whole pixels of the screen. With fractions, images would show through at the
 * edges of the gradients above them.
 */
const toPixels = (x: number, y: number) => [Math.round(x * towardsEnd), Math.round(y)] as const;

/**
 * A view that moves to another position when `moveTo` is called. The animation runs on the GPU, without
 * further renders.
 */
export function GlideView({ x = 0, y = 0, glide, style, children }: Props) {
  const view = useRef<View>(null);
  const [start] = useState(() => {
    const [translateX, translateY] = toPixels(x, y);
    return { transform: [{ translateX }, { translateY }] };
  });
  useImperativeHandle(glide, () => ({
    moveTo({ x = 0, y = 0, isImmediate = false }) {
      const element = view.current as unknown as HTMLElement;
      const [right, down] = toPixels(x, y);
      recordGlide(element, right, down);
      element.style.transitionProperty = isImmediate ? 'none' : 'transform';
      element.style.transform = `translateX(${right}px) translateY(${down}px)`;
    },
  }));
  return (
    <View ref={view} style={[motion, style, start]}>
      {children}
    </View>
  );
}
