import { createSelectorCreator, weakMapMemoize } from 'reselect';
import type { AppState } from '../slices';

// Most selectors give back what they are given, which the checks would take for a mistake.
const createSelector = createSelectorCreator({
  memoize: weakMapMemoize,
  devModeChecks: { identityFunctionCheck: 'never', inputStabilityCheck: 'never' },
});

/**
 * `makeGetRow = makerOf(getRow)`: each call makes a selector of its own that gives back the very
 * same result for the same state and arguments, also where `getRow` builds a new list.
 */
export const makerOf =
  <Given extends unknown[], Value>(selector: (state: AppState, ...given: Given) => Value) =>
  () =>
    createSelector([selector], (value) => value) as unknown as (
      state: AppState,
      ...given: Given
    ) => Value;
