import { useState, useSyncExternalStore } from 'react';
import { isEqual } from '../../foundation/values';
import { getState, getStore } from './core/holder';
import type { AppState } from './slices';

type Selector<Value> = (state: AppState) => Value;
type IsSame<Value> = (held: Value, next: Value) => boolean;

interface Reading<Value> {
  selector: Selector<Value>;
  /**
   * The slices that the selector read, with their state at that time. While they are unchanged, the
   * selector needn't run again.
   */
  slices: Map<keyof AppState, unknown>;
  value: Value;
}

function read<Value>(selector: Selector<Value>, state: AppState): Reading<Value> {
  const slices: Reading<Value>['slices'] = new Map();
  const recordingState = new Proxy(state, {
    get(_, name) {
      const slice = state[name as keyof AppState];
      slices.set(name as keyof AppState, slice);
      return slice;
    },
  });
  return { selector, slices, value: selector(recordingState) };
}

/**
 * Returns a function that applies a selector to the state. If the new value is equal to the previous
 * one, this function returns the previous object.
 * @internal Exported for the tests.
 */
export function createReader<Value>() {
  let latest: Reading<Value> | undefined;
  const isUnchanged = ({ slices }: Reading<Value>, state: AppState) =>
    [...slices].every(([name, slice]) => state[name] === slice);

  return (state: AppState, selector: Selector<Value>, isSame: IsSame<Value> = isEqual): Value => {
    if (latest?.selector === selector && isUnchanged(latest, state)) return latest.value;
    const next = read(selector, state);
    if (latest && isSame(latest.value, next.value)) next.value = latest.value;
    latest = next;
    return next.value;
  };
}

const subscribe = (listener: () => void) => getStore()?.subscribe(listener) ?? (() => {});

/**
 * Returns a value from the Redux store, and renders the component again when this value changes. The
 * selector must not read other changing values, such as the current time, because the component isn't
 * updated when they change.
 */
export function useStore<Value>(selector: Selector<Value>, isSame?: IsSame<Value>): Value {
  const [read] = useState(createReader<Value>);
  return useSyncExternalStore(subscribe, () => read(getState(), selector, isSame));
}
