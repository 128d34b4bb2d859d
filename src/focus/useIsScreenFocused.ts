import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/** Whether the screen around the component is the current one. True outside of all screens. */
export function useIsScreenFocused(): boolean {
  const screen = useContext(NavigationContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const unsubscribers = [
        screen?.addListener('focus', onChange),
        screen?.addListener('blur', onChange),
      ];
      return () => {
        for (const unsubscribe of unsubscribers) unsubscribe?.();
      };
    },
    [screen],
  );
  return useSyncExternalStore(subscribe, () => screen?.isFocused() ?? true);
}
