import { on, reducerOf } from '../core/reducers';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import { FighterProfileActions } from './actions';
import type { FighterProfileRecord } from './model';

interface FighterProfileState {
  data: FighterProfileRecord[] | null;
  isFetching: boolean;
  error: boolean;
}

const initialState: FighterProfileState = { data: null, isFetching: true, error: false };

/** Stores the two fighters of the bout that the viewer has selected. */
export const fighterProfileReducers = reducerOf<FighterProfileState>(
  initialState,
  on(FighterProfileActions.empty, () => initialState),
  on(FighterProfileActions.fetch, (state) => ({ ...state, isFetching: true, error: false })),
  on(FighterProfileActions.fetchSuccess, (_, data) => ({
    data: withoutInvalidFields(data ?? null),
    isFetching: false,
    error: false,
  })),
  on(FighterProfileActions.fetchFailure, () => ({ data: null, isFetching: false, error: true })),
);
