import { useSyncExternalStore } from 'react';
import { useIsScreenFocused } from '../focus/useIsScreenFocused';
import { appState, onAppStateChange } from '../platform/appState';

const isShown = () => appState() !== 'background';

/** Whether the screen that holds the component is in front, and the client not hidden. */
export function useIsWatched(): boolean {
  const isInFront = useIsScreenFocused();
  return useSyncExternalStore(onAppStateChange, isShown) && isInFront;
}
