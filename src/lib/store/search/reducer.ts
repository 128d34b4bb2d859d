import { union } from '../core/lists';
import { on, reducerOf } from '../core/reducers';
import { SearchActions, type SearchResult } from './actions';
import { getQueryFromPayload } from './request';

export interface SearchState {
  error: boolean;
  isFetching: boolean;
  isFetchingNext: boolean;
  query: string;
  /** One list of results for each filter, in the order of the filters. */
  results: SearchResult[];
}

const initialState: SearchState = {
  error: false,
  isFetching: false,
  isFetchingNext: false,
  query: '',
  results: [],
};

const addPage = (results: SearchResult[], { label, data }: SearchResult) =>
  results.map((loaded) =>
    loaded.label === label
      ? { ...loaded, data: { ...data, ids: union(loaded.data.ids, data.ids) } }
      : loaded,
  );

export const searchReducer = reducerOf<SearchState>(
  initialState,
  on(SearchActions.empty, () => initialState),
  on(SearchActions.fetchSearchRequest, (state, payload) => ({
    ...state,
    isFetching: true,
    // Stop waiting for further results of the previous query, because their response will be ignored.
    isFetchingNext: false,
    error: false,
    query: getQueryFromPayload(payload),
    // Remove the results of the previous query. Otherwise, they would still be displayed if this search
    // fails.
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
  // Ignore requests for more results of an earlier query. A row may still send one after the viewer has
  // changed the text.
  on(SearchActions.fetchSearchNextPageRequest, (state, { query }) =>
    query === state.query ? { ...state, isFetchingNext: true, error: false } : state,
  ),
  on(SearchActions.fetchSearchNextPageSuccess, (state, { result }) => ({
    ...state,
    isFetchingNext: false,
    error: false,
    results: addPage(state.results, result),
  })),
);
