import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/** Whether the screen that holds the component is in front. What lies outside all screens always is. */
export function useIsScreenFocused(): boolean {
  const screen = useContext(NavigationContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const listening = [
        screen?.addListener('focus', onChange),
        screen?.addListener('blur', onChange),
      ];
      return () => {
        for (const stop of listening) stop?.();
      };
    },
    [screen],
  );
  return useSyncExternalStore(subscribe, () => screen?.isFocused() ?? true);
}
