import type { Id } from '../content/model';
import { getState, getStore } from '../core/holder';
import { WatchlistActions } from './actions';
import { WatchlistSelectors } from './selectors';

/** Requests further watchlists of the viewer, unless all are loaded or a request is pending. */
export function fetchMoreWatchlists() {
  const { pagingInfo, isFetching, isFetchingNext } = WatchlistSelectors.getNormalizedState(
    getState(),
  );
  if (!pagingInfo?.moreDataAvailable || isFetching || isFetchingNext) return;
  getStore()?.dispatch(WatchlistActions.fetchNextRequest({ lastSeen: pagingInfo.lastSeen }));
}

/** Requests further titles of a watchlist, unless all are loaded or a request is pending. */
export function fetchMoreOfWatchlist(watchlistExternalId: Id) {
  const state = getState();
  const { isFetchingById, isFetchingNextVods } = WatchlistSelectors.getNormalizedState(state);
  const { pagingInfo } =
    WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId) ?? {};
  if (!pagingInfo?.moreDataAvailable || isFetchingById || isFetchingNextVods) return;
  const { lastSeen } = pagingInfo;
  getStore()?.dispatch(WatchlistActions.fetchNextContentRequest({ watchlistExternalId, lastSeen }));
}
