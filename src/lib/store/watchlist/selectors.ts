/*
 * Reads the watchlist slice and joins it with the slice `content`, because records hold only the
 * keys of their titles. `getState` follows `ids` for the order and gets each entry through
 * `getWatchlistById`.
 */
import type { Id } from '../content/model';
import { ContentSelectors } from '../content/selectors';
import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { type DetailedWatchlist, WATCHLIST_OWNERSHIP } from './actions';

const getNormalizedState = ({ watchlist }: AppState) => watchlist;
const getNormalizedWatchlists = (state: AppState) => getNormalizedState(state).data;
/**
 * The optional chaining returns undefined in a store that lacks this slice.
 */
const getNormalizedWatchlistById = (state: AppState, id: Id) =>
  getNormalizedState(state)?.data?.[id];
const getPagingInfo = (state: AppState) => getNormalizedState(state).pagingInfo;

/** Returns a watchlist with its titles. The titles are undefined if the watchlist wasn't opened yet. */
const getWatchlistById = (state: AppState, id: Id): DetailedWatchlist | undefined => {
  const record = getNormalizedWatchlistById(state, id);
  // Missing keys stay undefined, while an opened, empty watchlist has an empty array and is still
  // looked up.
  const content = record?.content && ContentSelectors.getContentArrayByIds(state, record.content);
  return record && { ...record, content };
};

const getState = (state: AppState, excludeShared = false) => {
  const { ids, data: _, ...others } = getNormalizedState(state);
  // An id without a record is skipped, because `flatMap` flattens the empty array away.
  const watchlists = ids
    .flatMap((id) => getWatchlistById(state, id) ?? [])
    .filter(({ ownership }) => !excludeShared || ownership !== WATCHLIST_OWNERSHIP.SHARED);
  // `others` carries the flags, the error and the paging position.
  return { ...others, watchlists };
};

const selectorFactory = selectorFactoryFor('watchlist', 'content');

export const WatchlistSelectors = {
  getNormalizedState,
  getNormalizedWatchlists,
  getNormalizedWatchlistById,
  getPagingInfo,
  getWatchlistById,
  getState,
  makeGetState: selectorFactory(getState),
  makeGetWatchlistById: selectorFactory(getWatchlistById),
  makeGetNormalizedWatchlists: selectorFactory(getNormalizedWatchlists),
  makeGetPagingInfo: selectorFactory(getPagingInfo),
  makeGetNormalizedWatchlistById: selectorFactory(getNormalizedState),
  makegetNormalizedState: selectorFactory(getNormalizedState),
};
