import type { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { SearchEvents } from '../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../foundation/analytics/removeProtectedData';
import { getState, getStore } from '../../lib/store/core/holder';
import { PopularActions, PopularTypes } from '../../lib/store/popular/actions';
import { PopularSelectors } from '../../lib/store/popular/selectors';
import { SearchActions } from '../../lib/store/search/actions';
import { SearchSelectors } from '../../lib/store/search/selectors';
import { Platform } from '../../platform/Platform';
import { getRealmFacetFilters, getSearchFilter, getSearchFilters } from './searchFilters';

/** Requests the popular titles again if they failed to load. */
export function retryPopular() {
  const { error, isFetching, contentList } = PopularSelectors.getVodsState(getState());
  if (!error || isFetching || contentList.length > 0) return;
  getStore()?.dispatch(PopularActions.fetchPopularRequest());
}

/** Searches for a text, unless its results are already loaded or requested. */
export async function search(text: string, track: ReturnType<typeof useTrack>) {
  const query = text.trim();
  if (!query) retryPopular();
  const current = SearchSelectors.getState(getState());
  if (query === current?.query && !current.error) return;
  track(SearchEvents.QUERY, removeProtectedData({ searchTerm: query }));
  const facetFilters = await getRealmFacetFilters();
  getStore()?.dispatch(
    SearchActions.fetchSearchRequest({
      query,
      facetFilters,
      filters: getSearchFilters(),
      locale: Platform.locale(),
    }),
  );
}

/**
 * Repeats the latest search if it has failed. Takes its text from the store, because the screen still
 * displays the previous results when a new search begins.
 */
export const retrySearch = (track: ReturnType<typeof useTrack>) =>
  search(SearchSelectors.getState(getState())?.query ?? '', track);

function fetchMorePopular(bucketId: PopularTypes) {
  const list = PopularSelectors.getState(getState())?.[bucketId];
  // Don't request a page that is pending already: its titles would be added to the row twice.
  if (!list || list.isFetchingNext) return;
  const p = (list.paging.page ?? 0) + 1;
  getStore()?.dispatch(PopularActions.fetchPopularNextPageRequest({ bucketId, p }));
}

/**
 * Requests the next page of a row of results or popular titles. Uses the latest search text, which may
 * have changed since the row was rendered.
 */
export async function fetchMoreResults(bucketId: string) {
  const popular = Object.values(PopularTypes).find((id) => id === bucketId);
  if (popular) return fetchMorePopular(popular);
  const facetFilters = await getRealmFacetFilters();
  const { query = '', results = [] } = SearchSelectors.getState(getState()) ?? {};
  const filter = getSearchFilter({ bucketId });
  const { page } = results.find(({ label }) => label === filter?.label)?.data.paging ?? {};
  if (page === undefined) return;
  getStore()?.dispatch(
    SearchActions.fetchSearchNextPageRequest({
      query,
      page: page + 1,
      filter,
      facetFilters,
      locale: Platform.locale(),
    }),
  );
}
