import { useEffect, useRef } from 'react';
import { type AppState, onAppStateChange } from '../platform/appState';

/** Tells the new state and the one before, which for the first change is always "active". */
export function useAppStateListener(callback: (state: AppState, previous: AppState) => void) {
  const held = useRef<AppState>('active');
  useEffect(
    () =>
      onAppStateChange((state) => {
        const previous = held.current;
        held.current = state;
        callback(state, previous);
      }),
    [callback],
  );
}
