import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { takeFocus } from './focusEngine';

interface Props {
  /** Names the control for the focus engine and for whoever looks from outside. */
  focusKey: string;
  onFocus?: () => void;
  onBlur?: () => void;
  onPress?: () => void;
  /** Takes the focus when it turns true. */
  hasPreferredFocus?: boolean;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A view that the remote can reach and press. */
export function Touchable({ focusKey, hasPreferredFocus, onPress, ...props }: Props) {
  const view = useRef<View>(null);
  useLayoutEffect(() => {
    if (hasPreferredFocus) takeFocus(view.current as unknown as HTMLElement);
  }, [hasPreferredFocus]);
  // The toolkit's types know phones and sets, not the browser that draws this one.
  const forBrowser = { dataSet: { focusKey }, tabIndex: 0 as const, onClick: onPress };
  return <View ref={view} role="button" {...forBrowser} {...props} />;
}
