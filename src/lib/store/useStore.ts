import { useState, useSyncExternalStore } from 'react';
import { isEqual } from '../../foundation/values';
import { getState, getStore } from './core/holder';
import type { AppState } from './slices';

type Selector<Value> = (state: AppState) => Value;
type IsSame<Value> = (held: Value, next: Value) => boolean;

interface Reading<Value> {
  selector: Selector<Value>;
  /** What the selector looked at; only then can its value be another one. */
  slices: Map<keyof AppState, unknown>;
  value: Value;
}

function read<Value>(selector: Selector<Value>, state: AppState): Reading<Value> {
  const slices: Reading<Value>['slices'] = new Map();
  const noting = new Proxy(state, {
    get(_, name) {
      const slice = state[name as keyof AppState];
      slices.set(name as keyof AppState, slice);
      return slice;
    },
  });
  return { selector, slices, value: selector(noting) };
}

/**
 * Reads a value again and again: the very same one as long as nothing in it changes.
 * @internal For the tests.
 */
export function makeReader<Value>() {
  let last: Reading<Value> | undefined;
  const isStillTrue = ({ slices }: Reading<Value>, state: AppState) =>
    [...slices].every(([name, slice]) => state[name] === slice);

  return (state: AppState, selector: Selector<Value>, isSame: IsSame<Value> = isEqual): Value => {
    if (last?.selector === selector && isStillTrue(last, state)) return last.value;
    const next = read(selector, state);
    if (last && isSame(last.value, next.value)) next.value = last.value;
    last = next;
    return next.value;
  };
}

const subscribe = (listener: () => void) => getStore()?.subscribe(listener) ?? (() => {});

/**
 * One value of the store; the component is drawn again when that value is another one. The selector
 * may build it anew each time, but only from the state: it runs when a slice that it reads changes.
 */
export function useStore<Value>(selector: Selector<Value>, isSame?: IsSame<Value>): Value {
  const [read] = useState(makeReader<Value>);
  return useSyncExternalStore(subscribe, () => read(getState(), selector, isSame));
}
