import { useSyncExternalStore } from 'react';
import { useIsScreenFocused } from '../focus/useIsScreenFocused';
import { appState, onAppStateChange } from '../platform/appState';

const isShown = () => appState() !== 'background';

/** Whether the viewer can see the screen that holds the component: it is in front, and so is the client. */
export const useIsScreenVisible = () => {
  const isScreenFocused = useIsScreenFocused();
  return useSyncExternalStore(onAppStateChange, isShown) && isScreenFocused;
};
