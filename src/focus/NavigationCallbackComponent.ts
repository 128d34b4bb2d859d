import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { useIsScreenFocused } from './useIsScreenFocused';

interface Props {
  focusCallback?: () => void;
  blurCallback?: () => void;
}

/** Tells when its screen comes to the front and when it leaves it. */
export function NavigationCallbackComponent({ focusCallback, blurCallback }: Props) {
  const isFocused = useIsScreenFocused();
  const screen = useContext(NavigationContext);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another callback is no other visit
  useEffect(() => {
    if (isFocused) focusCallback?.();
  }, [isFocused]);
  useEffect(() => screen?.addListener('blur', () => blurCallback?.()), [screen, blurCallback]);
  return null;
}
