import { union } from '../core/lists';
import { on, reducerOf } from '../core/reducers';
import { SearchActions, type SearchResult } from './actions';
import { getQueryFromPayload } from './request';

export interface SearchState {
  error: boolean;
  isFetching: boolean;
  isFetchingNext: boolean;
  /** What the viewer asked for last. */
  query: string;
  /** One for each filter, in the order of the filters. */
  results: SearchResult[];
}

const initialState: SearchState = {
  error: false,
  isFetching: false,
  isFetchingNext: false,
  query: '',
  results: [],
};

const withPage = (results: SearchResult[], { label, data }: SearchResult) =>
  results.map((held) =>
    held.label === label
      ? { ...held, data: { ...data, ids: union(held.data.ids, data.ids) } }
      : held,
  );

export const searchReducer = reducerOf<SearchState>(
  initialState,
  on(SearchActions.empty, () => initialState),
  on(SearchActions.fetchSearchRequest, (state, payload) => ({
    ...state,
    isFetching: true,
    // A page of the query before is no longer awaited.
    isFetchingNext: false,
    error: false,
    query: getQueryFromPayload(payload),
    // Should this search fail, those of the text before must not stand in for its own.
    results: [],
  })),
  on(SearchActions.fetchSearchSuccess, (state, { query, results }) => ({
    ...state,
    isFetching: false,
    error: false,
    query,
    results,
  })),
  on(SearchActions.fetchSearchFailure, (state, query) => ({
    ...state,
    isFetching: false,
    error: true,
    query,
  })),
  // A row may still ask for more of a query that the viewer has left.
  on(SearchActions.fetchSearchNextPageRequest, (state, { query }) =>
    query === state.query ? { ...state, isFetchingNext: true, error: false } : state,
  ),
  on(SearchActions.fetchSearchNextPageSuccess, (state, { result }) => ({
    ...state,
    isFetchingNext: false,
    error: false,
    results: withPage(state.results, result),
  })),
);
