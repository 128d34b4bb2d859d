import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DialogView } from './DialogView';
import { coverOthers, elementOf, type FocusRole, setFocusRole } from './focusEngine';
import { textDirection } from './textDirection';

/** The sides on which the arrows do not lead out of a view. */
export interface FocusTraps {
  trapFocusUp?: boolean;
  trapFocusDown?: boolean;
  trapFocusLeft?: boolean;
  trapFocusRight?: boolean;
}

interface Props extends FocusTraps {
  /** The focus that comes into the view goes to the control that had it there before. */
  autoFocus?: boolean;
  /** The focus that comes into the view goes to the first of these. */
  destinations?: View[];
  /** Holds entries below each other. */
  isColumn?: boolean;
  /** Told of each control inside that gets the focus. */
  onFocus?: FocusRole['onFocus'];
  onPoint?: FocusRole['onPoint'];
  placeOfReturn?: FocusRole['placeOfReturn'];
  /** Lies over everything that was there before, so that nothing below can have the focus. */
  isLayer?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<View>;
  children?: ReactNode;
}

let front: HTMLElement | undefined;

/** Holds all layers, each above those that came before it, whoever draws them. */
function frontOfPage(): HTMLElement {
  if (!front?.isConnected) {
    front = document.createElement('div');
    document.getElementById('root')?.append(front);
  }
  return front;
}

/** A view that leads the focus. */
export function FocusView(props: Props) {
  const { trapFocusUp, trapFocusDown, trapFocusLeft, trapFocusRight, ...rest } = props;
  const {
    autoFocus,
    destinations,
    isColumn,
    isLayer,
    onFocus,
    onPoint,
    placeOfReturn,
    ref,
    style,
    ...drawn
  } = rest;
  const view = useRef<View>(null);
  useImperativeHandle(ref, () => view.current as View, []);

  useLayoutEffect(() => {
    const element = elementOf(view.current);
    if (!element) return;
    setFocusRole(element, {
      onFocus,
      onPoint,
      placeOfReturn,
      destinations: destinations?.flatMap((one) => elementOf(one) ?? []),
    });
  }, [destinations, onFocus, onPoint, placeOfReturn]);
  useLayoutEffect(() => {
    const element = elementOf(view.current);
    return isLayer && element ? coverOthers(element) : undefined;
  }, [isLayer]);

  const traps = Object.entries({
    up: trapFocusUp,
    down: trapFocusDown,
    left: trapFocusLeft,
    right: trapFocusRight,
  }).flatMap(([side, isClosed]) => (isClosed ? [side] : []));
  const dataSet = {
    ...(traps.length > 0 && { focusTrap: traps.join(' ') }),
    ...((autoFocus || destinations) && { focusGuide: true }),
    ...(isColumn && { focusColumn: true }),
    ...(onPoint && { focusPointed: true }),
  };
  if (!isLayer) return <View ref={view} {...{ dataSet }} style={style} {...drawn} />;
  return createPortal(
    <DialogView
      ref={view}
      // The toolkit asks for the direction nowhere else, and a layer may stand beside the screens.
      {...{ dataSet, dir: textDirection.isRightToLeft ? 'rtl' : 'ltr' }}
      style={[styles.layer, style]}
      {...drawn}
    />,
    frontOfPage(),
  );
}

const styles = StyleSheet.create({ layer: { position: 'absolute', inset: 0, zIndex: 999 } });
