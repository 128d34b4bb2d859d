import type { Id } from '../content/model';
import { getState, getStore } from '../core/holder';
import { WatchlistActions } from './actions';
import { WatchlistSelectors } from './selectors';

/** Asks for more of the viewer's lists, unless there are none or they are on their way. */
export function fetchMoreWatchlists() {
  const { pagingInfo, isFetching, isFetchingNext } = WatchlistSelectors.getNormalizedState(
    getState(),
  );
  if (!pagingInfo?.moreDataAvailable || isFetching || isFetchingNext) return;
  getStore()?.dispatch(WatchlistActions.fetchNextRequest({ lastSeen: pagingInfo.lastSeen }));
}

/** Asks for more of an opened list in the same way. */
export function fetchMoreOfWatchlist(watchlistExternalId: Id) {
  const state = getState();
  const { isFetchingById, isFetchingNextVods } = WatchlistSelectors.getNormalizedState(state);
  const { pagingInfo } =
    WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId) ?? {};
  if (!pagingInfo?.moreDataAvailable || isFetchingById || isFetchingNextVods) return;
  const { lastSeen } = pagingInfo;
  getStore()?.dispatch(WatchlistActions.fetchNextContentRequest({ watchlistExternalId, lastSeen }));
}
