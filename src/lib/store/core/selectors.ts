import { weakMapMemoize } from 'reselect';
import type { AppState } from '../slices';

type Selector<Given extends unknown[], Value> = (state: AppState, ...given: Given) => Value;

/**
 * `makeGetRow = makerOf(getRow)`: each call makes a selector of its own that gives back the very
 * same result for the same state and arguments, also where `getRow` builds a new list.
 */
export const selectorFactory =
  <Given extends unknown[], Value>(selector: Selector<Given, Value>) =>
  (): Selector<Given, Value> =>
    weakMapMemoize(selector);

/**
 * `selectorFactoryFor('content')` makes them for selectors that read these slices alone: their results last
 * while others change, as some do with every second of a video.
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
