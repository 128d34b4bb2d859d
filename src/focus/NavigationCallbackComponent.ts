import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { useIsScreenFocused } from './useIsScreenFocused';

interface Props {
  focusCallback?: () => void;
  blurCallback?: () => void;
}

/**
 * Calls `focusCallback` when the screen around this component becomes the current one, and
 * `blurCallback` when the viewer leaves that screen.
 */
export function NavigationCallbackComponent({ focusCallback, blurCallback }: Props) {
  const isFocused = useIsScreenFocused();
  const screen = useContext(NavigationContext);
  const notifyFocus = useEffectEvent(() => focusCallback?.());
  const notifyBlur = useEffectEvent(() => blurCallback?.());
  useEffect(() => {
    if (isFocused) notifyFocus();
  }, [isFocused]);
  useEffect(() => screen?.addListener('blur', () => notifyBlur()), [screen]);
  return null;
}
