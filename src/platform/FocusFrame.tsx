import { type Ref, useImperativeHandle, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { elementOf } from './focusEngine';
import { type Glide, GlideView } from './GlideView';

export interface Frame {
  /** Takes the size of a control. */
  fit(control: HTMLElement): void;
  /** Goes to a place, measured from where the reading begins. */
  to(x: number): void;
}

interface Props {
  frame: Ref<Frame>;
  style?: StyleProp<ViewStyle>;
}

/**
 * Surrounds the control that has the focus in the view around. It lies on a layer of its own: a card
 * that changed its look would have to be painted, and its whole row with it.
 */
export function FocusFrame({ frame, style }: Props) {
  const view = useRef<View>(null);
  const glide = useRef<Glide>(null);
  useImperativeHandle(frame, () => ({
    fit(control) {
      const own = elementOf(view.current);
      const around = own?.offsetParent;
      if (!own || !around) return;
      const top = control.getBoundingClientRect().top - around.getBoundingClientRect().top;
      const wanted = {
        top: `${Math.round(top)}px`,
        width: `${control.offsetWidth}px`,
        height: `${control.offsetHeight}px`,
      };
      const isFitting = (['top', 'width', 'height'] as const).every(
        (side) => own.style[side] === wanted[side],
      );
      if (!isFitting) Object.assign(own.style, wanted);
    },
    to: (x) => glide.current?.to({ x }),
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
