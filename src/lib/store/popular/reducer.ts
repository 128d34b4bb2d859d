/*
 * Keeps the keys, paging data and progress of two lists: popular events and popular videos. The
 * first page of both comes from one request, so its request, success and failure change both
 * lists. A further page changes only the list that `bucketId` names.
 */
import type { ContentKey } from '../content/model';
import { normalizeContentList } from '../content/normalise';
import { type PagingInfo, transformV2PaginationToV4 } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { PopularActions, type PopularPage, type PopularTypes } from './actions';

interface PopularList {
  error: boolean;
  /** The keys of the items, in display order. */
  ids: ContentKey[];
  isFetching: boolean;
  isFetchingNext: boolean;
  paging: PagingInfo;
}

export type PopularState = Record<PopularTypes, PopularList>;

/**
 * `isFetching` starts as true, so the rows count as loading even before the first request is
 * dispatched.
 */
const emptyList: PopularList = {
  error: false,
  ids: [],
  isFetching: true,
  isFetchingNext: false,
  paging: { lastSeen: null, moreDataAvailable: false, page: 0 },
};

const updateBoth = (state: PopularState, change: Partial<PopularList>): PopularState => ({
  popularEvents: { ...state.popularEvents, ...change },
  popularVods: { ...state.popularVods, ...change },
});

/**
 * Without `previousIds` the page replaces the keys, otherwise it follows them: keys a, b and a
 * page with c give a, b, c. `isFetching` is left alone, so the handler for the first page resets
 * it itself.
 */
const storePage = (
  list: PopularList,
  page: PopularPage,
  previousIds: ContentKey[] = [],
): PopularList => ({
  ...list,
  error: false,
  isFetchingNext: false,
  ids: [...previousIds, ...normalizeContentList(page.events ?? page.vods).ids],
  paging: transformV2PaginationToV4(page),
});

/**
 * Stands in for a list that is null in the response, which leaves that row empty.
 */
const noPage: PopularPage = { page: 0, totalPages: 0 };

/**
 * Stores popular events and videos. The search screen displays them while there are no search results.
 */
export const popularReducer = reducerOf<PopularState>(
  { popularEvents: emptyList, popularVods: emptyList },
  on(PopularActions.fetchPopularRequest, (state) => updateBoth(state, { isFetching: true })),
  on(PopularActions.fetchPopularSuccess, (state, { popularEvents, popularVods }) => ({
    popularEvents: {
      ...storePage(state.popularEvents, popularEvents ?? noPage),
      isFetching: false,
    },
    popularVods: { ...storePage(state.popularVods, popularVods ?? noPage), isFetching: false },
  })),
  on(PopularActions.fetchPopularFailure, (state) =>
    updateBoth(state, { isFetching: false, isFetchingNext: false, error: true }),
  ),
  on(PopularActions.fetchPopularNextPageRequest, (state, { bucketId }) => ({
    ...state,
    [bucketId]: { ...state[bucketId], isFetchingNext: true },
  })),
  on(PopularActions.fetchPopularNextPageSuccess, (state, { bucketId, ...page }) => {
    const list = state[bucketId];
    return { ...state, [bucketId]: storePage(list, page, list.ids) };
  }),
);
