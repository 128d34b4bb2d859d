import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { elementOf, ensureFocus, setFocusRole, takeFocus } from './focusEngine';

/** A view, or the control itself: then the focus stays. */
type Neighbour = View | 'self' | null;

/** Where the arrows lead from a control, when it is not simply the next one. */
export interface NextFocus {
  nextFocusUp?: Neighbour;
  nextFocusDown?: Neighbour;
  nextFocusLeft?: Neighbour;
  nextFocusRight?: Neighbour;
}

export interface TouchableProps extends NextFocus {
  /** Names the control for the focus engine and for whoever looks from outside. */
  focusKey: string;
  onFocus?: () => void;
  onBlur?: () => void;
  onPress?: () => void;
  /** Takes the focus when it turns true. */
  hasPreferredFocus?: boolean;
  /** How much an Apple set enlarges the control that has the focus; no other set does. */
  magnification?: number;
  /** Has the focus only while nothing else can: no arrow leads there. */
  isSpare?: boolean;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<View>;
  children?: ReactNode;
}

/** A spare control is not heard of. While it has the focus, the browser would refuse to hide it. */
function hideSpare(element: HTMLElement, isHidden: boolean) {
  if (isHidden) element.setAttribute('aria-hidden', 'true');
  else element.removeAttribute('aria-hidden');
}

/** A view that the remote can reach and press. */
export function Touchable(props: TouchableProps) {
  const { focusKey, hasPreferredFocus, isSpare, magnification, onPress, ref, ...rest } = props;
  const { nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight, ...others } = rest;
  const { onFocus, onBlur, ...drawn } = others;
  const view = useRef<View>(null);
  useImperativeHandle(ref, () => view.current as View, []);

  useLayoutEffect(() => {
    const element = elementOf(view.current);
    if (!element) return;
    const find = (neighbour?: Neighbour) => (neighbour === 'self' ? element : elementOf(neighbour));
    if (isSpare) hideSpare(element, element !== document.activeElement);
    setFocusRole(element, {
      onFocus() {
        if (isSpare) hideSpare(element, false);
        onFocus?.();
      },
      onBlur() {
        if (isSpare) hideSpare(element, true);
        onBlur?.();
      },
      neighbours: {
        up: find(nextFocusUp),
        down: find(nextFocusDown),
        left: find(nextFocusLeft),
        right: find(nextFocusRight),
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

  // The toolkit's types know phones and sets, not the browser that draws this one.
  const forBrowser = {
    dataSet: { focusKey, ...(isSpare && { focusSpare: true }) },
    tabIndex: 0 as const,
    onClick: onPress,
  };
  return <View ref={view} role={isSpare ? 'none' : 'button'} {...forBrowser} {...drawn} />;
}
