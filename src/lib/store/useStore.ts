import { useSyncExternalStore } from 'react';
import { getState, getStore } from './core/holder';
import type { AppState } from './slices';

const subscribe = (listener: () => void) => getStore()?.subscribe(listener) ?? (() => {});

/** One value of the store; the component is drawn again when that value is another one. */
export const useStore = <Value>(selector: (state: AppState) => Value): Value =>
  useSyncExternalStore(subscribe, () => selector(getState()));
