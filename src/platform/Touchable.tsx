import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { setNeighbours, settleFocus, takeFocus } from './focusEngine';

/** The views to which the arrows lead from a control, where they are not simply the next ones. */
export interface NextFocus {
  nextFocusUp?: View | null;
  nextFocusDown?: View | null;
  nextFocusLeft?: View | null;
  nextFocusRight?: View | null;
}

export interface TouchableProps extends NextFocus {
  /** Names the control for the focus engine and for whoever looks from outside. */
  focusKey: string;
  onFocus?: () => void;
  onBlur?: () => void;
  onPress?: () => void;
  /** Takes the focus when it turns true. */
  hasPreferredFocus?: boolean;
  /** Has the focus only while nothing else can: no arrow leads there. */
  isSpare?: boolean;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<View>;
  children?: ReactNode;
}

const elementOf = (view: View | null | undefined) => view as unknown as HTMLElement | null;

/** A view that the remote can reach and press. */
export function Touchable(props: TouchableProps) {
  const { focusKey, hasPreferredFocus, isSpare, onPress, ref, ...rest } = props;
  const { nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight, ...drawn } = rest;
  const view = useRef<View>(null);
  useImperativeHandle(ref, () => view.current as View);

  useLayoutEffect(() => {
    const element = elementOf(view.current);
    if (!element) return;
    setNeighbours(element, {
      up: elementOf(nextFocusUp),
      down: elementOf(nextFocusDown),
      left: elementOf(nextFocusLeft),
      right: elementOf(nextFocusRight),
    });
  }, [nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight]);
  useLayoutEffect(() => {
    const element = elementOf(view.current);
    if (hasPreferredFocus && element) takeFocus(element);
  }, [hasPreferredFocus]);
  useLayoutEffect(() => {
    settleFocus();
    return settleFocus;
  }, []);

  // The toolkit's types know phones and sets, not the browser that draws this one.
  const forBrowser = {
    dataSet: { focusKey, ...(isSpare && { focusSpare: true }) },
    tabIndex: 0 as const,
    onClick: onPress,
  };
  return <View ref={view} role="button" {...forBrowser} {...drawn} />;
}
