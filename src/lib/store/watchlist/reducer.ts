/*
 * Holds the viewer's watchlists as records by id in `data`, with their order in `ids`, and turns
 * each action into a new state. A request rule raises a flag. The matching success rule merges
 * what its `Change` function returns and lowers the flag again. A failure lowers all flags at
 * once, whichever operation it came from. Records hold keys instead of titles, so
 * `WatchlistTransformers` converts each detailed answer before it is stored.
 */
import type { ContentItem, Id } from '../content/model';
import { normalizeContentList } from '../content/normalise';
import type { Creator } from '../core/actions';
import type { Failure } from '../core/failures';
import { union } from '../core/lists';
import { merge } from '../core/merge';
import type { PagingInfo } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { ProfileActions } from '../profile/actions';
import { WatchlistActions as Actions, type WatchlistRecord } from './actions';
import { WatchlistTransformers } from './transformers';

/**
 * The keys of this object are also the allowed flag names in the state and in both rule helpers,
 * so a new flag is declared here. Spreading it into the state ends all pending operations.
 */
const idle = {
  isFetching: false,
  isFetchingNext: false,
  isFetchingNextVods: false,
  isFetchingById: false,
  isCreating: false,
  isDeleting: false,
  isRenaming: false,
  isAdding: false,
  isRemovingVod: false,
  isReordering: false,
  isSaving: false,
};

export interface WatchlistState extends Record<keyof typeof idle, boolean> {
  /**
   * Can hold records that `ids` lacks, such as a watchlist that was opened by its id but is in no
   * loaded page of the list.
   */
  data: Record<string, WatchlistRecord | undefined>;
  /** Ids of the viewer's watchlists, in display order. */
  ids: Id[];
  /**
   * Position in the list of watchlists, null until the first page arrives. The position within one
   * watchlist's titles is part of its record.
   */
  pagingInfo: PagingInfo | null;
  /**
   * Shared by all operations: the next request or success of any of them clears it.
   */
  error?: Failure & { watchlistExternalId?: Id };
}

const initialState: WatchlistState = { ...idle, data: {}, ids: [], pagingInfo: null };

/**
 * Returns only the fields that change; `successRule` spreads them over the state.
 */
type Change<Payload> = (state: WatchlistState, payload: Payload) => Partial<WatchlistState>;

/**
 * Returns the reducer rule for the start of a request. `flag` is the field that is true while the
 * request is pending.
 */
const requestRule = <Payload>(flag: keyof typeof idle, creator: Creator<Payload>) =>
  on(creator, (state: WatchlistState) => ({ ...state, error: undefined, [flag]: true }));
/**
 * The order of the spreads matters: `error` and the rule's own flag come last, so `change` can't
 * override them. It can still lower other flags, as `storeDetailed` does.
 */
const successRule = <Result>(
  flag: keyof typeof idle,
  creator: Creator<Result>,
  change: Change<Result> = () => ({}),
) =>
  on(creator, (state: WatchlistState, payload) => ({
    ...state,
    ...change(state, payload),
    error: undefined,
    [flag]: false,
  }));

/**
 * Replaces the whole record instead of merging it with the stored one. Without a record, `data`
 * stays the same object.
 */
const store = ({ data }: WatchlistState, record: WatchlistRecord | undefined) => ({
  data: record ? { ...data, [record.watchlistExternalId]: record } : data,
});

/**
 * Changes a record only if it is stored. For an unknown id, `store` receives undefined, so a late
 * rename can't create a record that has nothing but a name.
 */
const updateWatchlist = (state: WatchlistState, id: Id, change: Partial<WatchlistRecord>) => {
  const watchlist = state.data[id];
  return store(state, watchlist && { ...watchlist, ...change });
};

/**
 * Derives keys and images from the same items, so the card matches the new order.
 */
const reorder = (state: WatchlistState, id: Id, items: ContentItem[]) =>
  updateWatchlist(state, id, {
    content: normalizeContentList(items).ids,
    thumbnails: WatchlistTransformers.getThumbnails(items),
  });

/**
 * Extends `ids`, whereas the first page in `fetchSuccess` replaces them.
 */
const addPage: Change<{ watchlists: WatchlistRecord[]; pagingInfo: PagingInfo }> = (
  state,
  { watchlists, pagingInfo },
) => {
  const { entities, ids } = WatchlistTransformers.normalizeWatchlistCollection(watchlists);
  // Entries of the list can come without `content`, so merging lets an opened watchlist keep its
  // keys. With 7 loaded, a page with 7 and 8 results in the ids 7 and 8.
  return { data: merge(state.data, entities), ids: union(state.ids, ids), pagingInfo };
};

/**
 * The answer replaces the loaded keys, so a pending request for further titles no longer counts as
 * pending either.
 */
const storeDetailed: Change<Parameters<typeof Actions.fetchByIdSuccess>[0]> = (state, answer) => ({
  ...store(state, WatchlistTransformers.normalizeDetailedWatchlist(answer)),
  isFetchingNextVods: false,
});

/**
 * An answer without a watchlist changes only the flag and the error.
 */
const storeChanged: Change<{ watchlist?: WatchlistRecord }> = (state, { watchlist }) =>
  store(state, watchlist);

/** Stores the viewer's watchlists. Their titles are in the slice `content`. */
export const watchlistReducer = reducerOf<WatchlistState>(
  initialState,
  requestRule('isFetching', Actions.fetchRequest),
  successRule('isFetching', Actions.fetchSuccess, ({ data }, { watchlists, pagingInfo }) => {
    const { entities, ids } = WatchlistTransformers.normalizeWatchlistCollection(watchlists);
    // Watchlists that are missing from this answer leave `ids`, but their records stay in `data`.
    return { data: merge(data, entities), ids, pagingInfo, isFetchingNext: false };
  }),
  requestRule('isFetchingNext', Actions.fetchNextRequest),
  successRule('isFetchingNext', Actions.fetchNextSuccess, addPage),
  successRule('isFetchingNext', Actions.fetchNextContentSuccess, addPage),

  requestRule('isFetchingById', Actions.fetchByIdRequest),
  requestRule('isFetchingById', Actions.fetchContentByIdRequest),
  successRule('isFetchingById', Actions.fetchByIdSuccess, storeDetailed),
  successRule('isFetchingById', Actions.fetchContentByIdSuccess, storeDetailed),
  requestRule('isFetchingNextVods', Actions.fetchNextVodsRequest),
  requestRule('isFetchingNextVods', Actions.fetchNextContentRequest),
  successRule('isFetchingNextVods', Actions.fetchNextVodsSuccess, (state, page) => {
    const watchlist = WatchlistTransformers.normalizeDetailedWatchlist(page);
    const loaded = state.data[page.watchlistExternalId]?.content ?? [];
    // Keys are added to the loaded ones: 1, 2 and then 3 become 1, 2, 3, and storing the same page
    // twice changes nothing. The other fields, including the paging position, come from the new
    // page.
    return store(state, { ...watchlist, content: union(loaded, watchlist.content ?? []) });
  }),

  requestRule('isCreating', Actions.createRequest),
  successRule('isCreating', Actions.createSuccess),
  requestRule('isDeleting', Actions.deleteRequest),
  successRule('isDeleting', Actions.deleteSuccess, (state, { watchlistExternalId }) => {
    // Object keys are strings, so a numeric id is converted before it is left out of the copy.
    const { [String(watchlistExternalId)]: _, ...data } = state.data;
    // Compares as strings, so that 7 and '7' count as the same id.
    return { data, ids: state.ids.filter((id) => String(id) !== String(watchlistExternalId)) };
  }),
  requestRule('isRenaming', Actions.renameRequest),
  successRule('isRenaming', Actions.renameSuccess, (state, { watchlistExternalId, name }) =>
    updateWatchlist(state, watchlistExternalId, { name }),
  ),
  requestRule('isSaving', Actions.saveRequest),
  successRule('isSaving', Actions.saveSuccess),

  requestRule('isAdding', Actions.addVodRequest),
  successRule('isAdding', Actions.addVodSuccess, storeChanged),
  requestRule('isAdding', Actions.addContentRequest),
  successRule('isAdding', Actions.addContentSuccess),
  requestRule('isRemovingVod', Actions.removeVodRequest),
  successRule('isRemovingVod', Actions.removeVodSuccess, storeChanged),
  requestRule('isRemovingVod', Actions.removeContentRequest),
  successRule('isRemovingVod', Actions.removeContentSuccess, storeChanged),
  requestRule('isReordering', Actions.reorderRequest),
  successRule(
    'isReordering',
    Actions.reorderSuccess,
    (state, { watchlistExternalId, newContent }) => reorder(state, watchlistExternalId, newContent),
  ),
  requestRule('isReordering', Actions.reorderContentRequest),
  successRule(
    'isReordering',
    Actions.reorderContentSuccess,
    (state, { watchlistExternalId, content }) => reorder(state, watchlistExternalId, content),
  ),

  on(Actions.errorRequest, (state, error) => ({ ...state, ...idle, error })),
  on(Actions.clearError, (state) => ({ ...state, error: undefined })),
  on(ProfileActions.resetProfile, () => initialState),
);
