import { type Ref, useImperativeHandle, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { elementOf } from './focusEngine';
import { type Glide, GlideView } from './GlideView';

export interface Frame {
  /** Gives the focus frame the size and the vertical position of a control. */
  fit(control: HTMLElement): void;
  /**
   * Moves the focus frame horizontally. `x` is its distance from the left edge in pixels, or from the
   * right edge in right-to-left languages.
   */
  moveTo(x: number): void;
}

interface Props {
  frame: Ref<Frame>;
  style?: StyleProp<ViewStyle>;
}

/**
 * The frame around the focused card of a row. It has its own compositing layer, so that the browser
 * doesn't repaint the whole row when the focus moves.
 */
export function FocusFrame({ frame, style }: Props) {
  const view = useRef<View>(null);
  const glide = useRef<Glide>(null);
  useImperativeHandle(frame, () => ({
    fit(control) {
      const frameElement = elementOf(view.current);
      const container = frameElement?.offsetParent;
      if (!frameElement || !container) return;
      const top = control.getBoundingClientRect().top - container.getBoundingClientRect().top;
      const box = {
        top: `${Math.round(top)}px`,
        width: `${control.offsetWidth}px`,
        height: `${control.offsetHeight}px`,
      };
      const isUnchanged = (['top', 'width', 'height'] as const).every(
        (side) => frameElement.style[side] === box[side],
      );
      if (!isUnchanged) Object.assign(frameElement.style, box);
    },
    moveTo: (x) => glide.current?.moveTo({ x }),
  }));
  return (
    <View ref={view} style={styles.place} {...{ dataSet: { focusFrame: true } }}>
      <GlideView glide={glide} style={[styles.frame, style]} />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', insetInlineStart: 0, pointerEvents: 'none' },
  frame: { position: 'absolute', inset: 0 },
});
