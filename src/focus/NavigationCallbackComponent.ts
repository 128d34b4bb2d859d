import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { useIsScreenFocused } from './useIsScreenFocused';

interface Props {
  focusCallback?: () => void;
  blurCallback?: () => void;
}

/** Tells when its screen comes to the front and when it leaves it. */
export function NavigationCallbackComponent({ focusCallback, blurCallback }: Props) {
  const isFocused = useIsScreenFocused();
  const screen = useContext(NavigationContext);
  const tellFocus = useEffectEvent(() => focusCallback?.());
  const tellBlur = useEffectEvent(() => blurCallback?.());
  useEffect(() => {
    if (isFocused) tellFocus();
  }, [isFocused]);
  useEffect(() => screen?.addListener('blur', () => tellBlur()), [screen]);
  return null;
}
