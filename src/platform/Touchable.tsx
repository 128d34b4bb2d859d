import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { elementOf, ensureFocus, setFocusRole, takeFocus } from './focusEngine';

/**
 * The view that an arrow key leads to, or `self` if the key doesn't move the focus. With null, the key
 * leads to the nearest control.
 */
type Neighbour = View | 'self' | null;

/** Views that the arrow keys lead to, instead of the nearest control. */
export interface NextFocus {
  nextFocusUp?: Neighbour;
  nextFocusDown?: Neighbour;
  nextFocusLeft?: Neighbour;
  nextFocusRight?: Neighbour;
}

export interface TouchableProps extends NextFocus {
  /** Identifies the control for the focus engine and for tests. */
  focusKey: string;
  onFocus?: () => void;
  onBlur?: () => void;
  onPress?: () => void;
  /** Whether the control takes the focus when it appears, or when this property changes to true. */
  hasPreferredFocus?: boolean;
  /** Factor by which the focused control is enlarged on Apple TV. Other devices ignore this value. */
  magnification?: number;
  /**
   * Whether the control exists only to have the focus while there is no other control, for example
   * while a screen loads. Arrow keys skip it.
   */
  isSpare?: boolean;
  /**
   * Whether the control ignores hasty presses of the select key, for example because it spends money.
   * `guardedControls.ts` explains the rules.
   */
  isGuarded?: boolean;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<View>;
  children?: ReactNode;
}

/**
 * Sets whether screen readers ignore a control with `isSpare`. They must not ignore the control while
 * it has the focus, because browsers don't allow that.
 */
function setSpareHidden(element: HTMLElement, isHidden: boolean) {
  if (isHidden) element.setAttribute('aria-hidden', 'true');
  else element.removeAttribute('aria-hidden');
}

/** A control: a view that can be focused and pressed with the remote. */
export function Touchable(props: TouchableProps) {
  const { focusKey, hasPreferredFocus, isSpare, isGuarded, magnification, ...rest } = props;
  const { nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight, ...others } = rest;
  const { onFocus, onBlur, onPress, ref, ...viewProps } = others;
  const view = useRef<View>(null);
  useImperativeHandle(ref, () => view.current as View, []);

  useLayoutEffect(() => {
    const element = elementOf(view.current);
    if (!element) return;
    const findElement = (neighbour?: Neighbour) =>
      neighbour === 'self' ? element : elementOf(neighbour);
    if (isSpare) setSpareHidden(element, element !== document.activeElement);
    setFocusRole(element, {
      onFocus() {
        if (isSpare) setSpareHidden(element, false);
        onFocus?.();
      },
      onBlur() {
        if (isSpare) setSpareHidden(element, true);
        onBlur?.();
      },
      neighbours: {
        up: findElement(nextFocusUp),
        down: findElement(nextFocusDown),
        left: findElement(nextFocusLeft),
        right: findElement(nextFocusRight),
      },
    });
  });
  useLayoutEffect(() => {
    const element = elementOf(view.current);
    if (hasPreferredFocus && element) takeFocus(element);
  }, [hasPreferredFocus]);
  useLayoutEffect(() => {
    ensureFocus();
    return ensureFocus;
  }, []);

  // Pass these properties as an object: React Native's types don't know them, since only browsers have
  // them.
  const browserProps = {
    dataSet: {
      focusKey,
      ...(isSpare && { focusSpare: true }),
      ...(isGuarded && { guarded: true }),
    },
    tabIndex: 0 as const,
    onClick: onPress,
  };
  return <View ref={view} role={isSpare ? 'none' : 'button'} {...browserProps} {...viewProps} />;
}
