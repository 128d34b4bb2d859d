import { call, put, select } from 'redux-saga/effects';
import type { AppAction } from '../core/actions';
import { every, type Handler, latest } from '../core/workflows';
import type { AppState } from '../slices';
import { SearchActions, type SearchPageRequest, type SearchRequest } from './actions';
import { getSearch } from './hostedSearch';
import {
  DEFAULT_FILTER,
  getFacetsFiltersFromPayload,
  getFacetsFromPayload,
  getFiltersFromPayload,
  getLocaleFromPayload,
  getQueryFromPayload,
} from './request';
import { SearchTransformer } from './transformer';

const toQuery = (payload: SearchRequest) => ({
  query: getQueryFromPayload(payload),
  facets: getFacetsFromPayload(payload),
  facetFilters: getFacetsFiltersFromPayload(payload),
});

async function search(payload: SearchRequest) {
  const filters = getFiltersFromPayload(payload);
  const searchQuery = toQuery(payload);
  const answers = await Promise.all(
    filters.map(({ content }) => getSearch({ ...searchQuery, filters: content })),
  );
  const labels = filters.map(({ label }) => label);
  return SearchActions.fetchSearchSuccess(
    SearchTransformer.normalizeResponses(
      answers,
      labels,
      searchQuery.query,
      getLocaleFromPayload(payload),
    ),
  );
}

async function searchNextPage(payload: SearchPageRequest) {
  const { page, locale, filter = DEFAULT_FILTER } = payload;
  const answer = await getSearch({ ...toQuery(payload), filters: filter.content, page });
  return SearchActions.fetchSearchNextPageSuccess({
    result: SearchTransformer.normalizeResponse(answer, filter.label),
    data: SearchTransformer.normalizeData(answer, locale),
  });
}

/**
 * Creates a saga for a search request. If the viewer has changed the text before the response arrives,
 * the response is ignored.
 */
const createSearchSaga = <Payload extends SearchRequest>(
  name: string,
  sendRequest: (payload: Payload) => Promise<AppAction>,
): Handler<Payload> =>
  function* ({ payload }) {
    const query = getQueryFromPayload(payload);
    let outcome: AppAction;
    try {
      outcome = yield call(sendRequest, payload);
    } catch (error) {
      console.debug(`>>>ktx-tessel:content:saga:${name}:err`, error);
      outcome = SearchActions.fetchSearchFailure(query);
    }
    const state: AppState = yield select();
    if (state.search?.query === query) yield put(outcome);
  };

export const searchSagas = [
  latest(SearchActions.fetchSearchRequest, createSearchSaga('handleFetchSearchRequest', search)),
  every(
    SearchActions.fetchSearchNextPageRequest,
    createSearchSaga('handleFetchSearchNextPageRequest', searchNextPage),
  ),
];
