import { useSyncExternalStore } from 'react';
import { useIsScreenFocused } from '../focus/useIsScreenFocused';
import { appState, onAppStateChange } from '../platform/appState';

const isClientVisible = () => appState() !== 'background';

/**
 * Whether the viewer can see the screen that contains the component: it is the current screen, and the
 * client isn't in the background.
 */
export const useIsScreenVisible = () => {
  const isScreenFocused = useIsScreenFocused();
  return useSyncExternalStore(onAppStateChange, isClientVisible) && isScreenFocused;
};
