/*
 * Holds the loaded pages together with the progress and the outcome of their requests. A request
 * raises its flag and clears the error, and its answer passes through `withoutNulls` and then a
 * transformer that returns the new `data`. A failure keeps `data`, so pages that were loaded
 * before stay readable.
 */
import { withoutNulls } from '../../../foundation/withoutNulls';
import { on, reducerOf } from '../core/reducers';
import { ViewActions } from './actions';
import { type ViewData, ViewTransformers } from './transformers';

interface ViewState {
  data: ViewData;
  isFetching: boolean;
  isFetchingNext: boolean;
  /**
   * One flag serves both kinds of request, because both workflows dispatch `fetchFailure`.
   */
  error: boolean;
}

const initialState: ViewState = {
  data: null,
  isFetching: false,
  isFetchingNext: false,
  error: false,
};

/** Stores detail pages whose elements are defined by the service. */
export const viewReducer = reducerOf<ViewState>(
  initialState,
  on(ViewActions.empty, () => initialState),
  on(ViewActions.fetch, (state) => ({ ...state, isFetching: true, error: false })),
  on(ViewActions.fetchSuccess, (state, answer) => ({
    ...state,
    ...ViewTransformers.normalize(withoutNulls(answer), state),
    isFetching: false,
    isFetchingNext: false,
    error: false,
  })),
  on(ViewActions.fetchNext, (state) => ({ ...state, isFetchingNext: true, error: false })),
  on(ViewActions.fetchNextSuccess, (state, next) => ({
    ...state,
    ...ViewTransformers.normalizeNext(withoutNulls(next), state),
    isFetchingNext: false,
    error: false,
  })),
  on(ViewActions.fetchFailure, (state) => ({
    ...state,
    isFetching: false,
    isFetchingNext: false,
    error: true,
  })),
);
