import { weakMapMemoize } from 'reselect';
import type { AppState } from '../slices';

type Selector<Given extends unknown[], Value> = (state: AppState, ...given: Given) => Value;

/**
 * Returns a function that creates memoized selectors: `makeGetRow = selectorFactory(getRow)`. Each of
 * them returns the same object for the same state and the same arguments.
 */
export const selectorFactory =
  <Given extends unknown[], Value>(selector: Selector<Given, Value>) =>
  (): Selector<Given, Value> =>
    weakMapMemoize(selector);

/**
 * Like `selectorFactory`, but for selectors that read only the given slices, such as
 * `selectorFactoryFor('content')(getRow)`. Their results stay memoized while other slices change.
 */
export const selectorFactoryFor =
  (...slices: (keyof AppState)[]) =>
  <Given extends unknown[], Value>(selector: Selector<Given, Value>) =>
  (): Selector<Given, Value> => {
    const read = weakMapMemoize((...known: unknown[]) => {
      const state = Object.fromEntries(slices.map((name, index) => [name, known[index]]));
      const given = known.slice(slices.length) as Given;
      return selector(state as unknown as AppState, ...given);
    });
    return (state, ...given) => read(...slices.map((name) => state[name]), ...given);
  };
