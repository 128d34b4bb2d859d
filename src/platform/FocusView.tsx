import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DialogView } from './DialogView';
import { addLayer, elementOf, type FocusRole, setFocusRole } from './focusEngine';
import { textDirection } from './textDirection';

/** The sides on which the arrow keys can't move the focus out of a view. */
export interface FocusTraps {
  trapFocusUp?: boolean;
  trapFocusDown?: boolean;
  trapFocusLeft?: boolean;
  trapFocusRight?: boolean;
}

interface Props extends FocusTraps {
  /**
   * Whether the last focused control in the view gets the focus when an arrow key leads into the view.
   */
  autoFocus?: boolean;
  /**
   * Controls that can get the focus when an arrow key leads into the view. The first one that is
   * visible and enabled gets it.
   */
  destinations?: View[];
  /**
   * Whether the view is a list of entries below each other. The left and right keys then don't lead
   * from one entry to another.
   */
  isColumn?: boolean;
  /** Called when any control in the view gets the focus. */
  onFocus?: FocusRole['onFocus'];
  onPoint?: FocusRole['onPoint'];
  getReturnTarget?: FocusRole['getReturnTarget'];
  /**
   * Whether the view covers everything that was displayed before it. Only controls in the view can then
   * have the focus.
   */
  isLayer?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<View>;
  children?: ReactNode;
}

let layerRoot: HTMLElement | undefined;

/**
 * Returns the element that contains all layers, and creates it if necessary. Later layers cover earlier
 * ones, no matter which component renders them.
 */
function getLayerRoot(): HTMLElement {
  if (!layerRoot?.isConnected) {
    layerRoot = document.createElement('div');
    document.getElementById('root')?.append(layerRoot);
  }
  return layerRoot;
}

/** A view that controls how the focus enters, leaves and moves within it. */
export function FocusView(props: Props) {
  const { trapFocusUp, trapFocusDown, trapFocusLeft, trapFocusRight, ...rest } = props;
  const {
    autoFocus,
    destinations,
    isColumn,
    isLayer,
    onFocus,
    onPoint,
    getReturnTarget,
    ref,
    style,
    ...viewProps
  } = rest;
  const view = useRef<View>(null);
  useImperativeHandle(ref, () => view.current as View, []);

  useLayoutEffect(() => {
    const element = elementOf(view.current);
    if (!element) return;
    setFocusRole(element, {
      onFocus,
      onPoint,
      getReturnTarget,
      destinations: destinations?.flatMap((destination) => elementOf(destination) ?? []),
    });
  }, [destinations, onFocus, onPoint, getReturnTarget]);
  useLayoutEffect(() => {
    const element = elementOf(view.current);
    return isLayer && element ? addLayer(element) : undefined;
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
  if (!isLayer) return <View ref={view} {...{ dataSet }} style={style} {...viewProps} />;
  return createPortal(
    <DialogView
      ref={view}
      // Set the text direction explicitly: a layer may be rendered outside the root view, from which
      // all other views get their direction.
      {...{ dataSet, dir: textDirection.isRightToLeft ? 'rtl' : 'ltr' }}
      style={[styles.layer, style]}
      {...viewProps}
    />,
    getLayerRoot(),
  );
}

const styles = StyleSheet.create({ layer: { position: 'absolute', inset: 0, zIndex: 999 } });
