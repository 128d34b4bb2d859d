import { useEffect, useRef } from 'react';
import { type AppState, onAppStateChange } from '../platform/appState';

/**
 * Calls the callback when the state of the client changes: "active", "inactive" or "background". At the
 * first change, the previous state is always "active".
 */
export function useAppStateListener(callback: (state: AppState, previous: AppState) => void) {
  const lastState = useRef<AppState>('active');
  useEffect(
    () =>
      onAppStateChange((state) => {
        const previous = lastState.current;
        lastState.current = state;
        callback(state, previous);
      }),
    [callback],
  );
}
