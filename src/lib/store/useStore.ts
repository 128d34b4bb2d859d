import { useRef, useSyncExternalStore } from 'react';
import { getState, getStore } from './core/holder';
import type { AppState } from './slices';

const subscribe = (listener: () => void) => getStore()?.subscribe(listener) ?? (() => {});

/**
 * One value of the store; the component is drawn again when that value is another one. Where a
 * selector builds a new list at each reading, `isSame` says whether anything in it has changed.
 */
export function useStore<Value>(
  selector: (state: AppState) => Value,
  isSame: (held: Value, next: Value) => boolean = Object.is,
): Value {
  const held = useRef<{ value: Value }>(undefined);
  return useSyncExternalStore(subscribe, () => {
    const value = selector(getState());
    if (!held.current || !isSame(held.current.value, value)) held.current = { value };
    return held.current.value;
  });
}
