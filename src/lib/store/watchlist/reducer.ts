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
  data: Record<string, WatchlistRecord | undefined>;
  /** The viewer's lists, in display order. */
  ids: Id[];
  pagingInfo: PagingInfo | null;
  error?: Failure & { watchlistExternalId?: Id };
}

const initialState: WatchlistState = { ...idle, data: {}, ids: [], pagingInfo: null };

type Change<Payload> = (state: WatchlistState, payload: Payload) => Partial<WatchlistState>;

/** A request raises its flag; its success lowers it. */
const request = <Asked>(flag: keyof typeof idle, creator: Creator<Asked>) =>
  on(creator, (state: WatchlistState) => ({ ...state, error: undefined, [flag]: true }));
const success = <Given>(
  flag: keyof typeof idle,
  creator: Creator<Given>,
  change: Change<Given> = () => ({}),
) =>
  on(creator, (state: WatchlistState, payload) => ({
    ...state,
    ...change(state, payload),
    error: undefined,
    [flag]: false,
  }));

const store = ({ data }: WatchlistState, record: WatchlistRecord | undefined) => ({
  data: record ? { ...data, [record.watchlistExternalId]: record } : data,
});

const changeHeld = (state: WatchlistState, id: Id, change: Partial<WatchlistRecord>) => {
  const held = state.data[id];
  return store(state, held && { ...held, ...change });
};

const reorder = (state: WatchlistState, id: Id, items: ContentItem[]) =>
  changeHeld(state, id, {
    content: normalizeContentList(items).ids,
    thumbnails: WatchlistTransformers.getThumbnails(items),
  });

const foldPage: Change<{ watchlists: WatchlistRecord[]; pagingInfo: PagingInfo }> = (
  state,
  { watchlists, pagingInfo },
) => {
  const { entities, ids } = WatchlistTransformers.normalizeWatchlistCollection(watchlists);
  return { data: merge(state.data, entities), ids: union(state.ids, ids), pagingInfo };
};

const storeDetailed: Change<Parameters<typeof Actions.fetchByIdSuccess>[0]> = (state, answer) => ({
  ...store(state, WatchlistTransformers.normalizeDetailedWatchlist(answer)),
  isFetchingNextVods: false,
});

const storeChanged: Change<{ watchlist?: WatchlistRecord }> = (state, { watchlist }) =>
  store(state, watchlist);

/** The viewer's watchlists. Their titles stand with all other content. */
export const watchlistReducer = reducerOf<WatchlistState>(
  initialState,
  request('isFetching', Actions.fetchRequest),
  success('isFetching', Actions.fetchSuccess, ({ data }, { watchlists, pagingInfo }) => {
    const { entities, ids } = WatchlistTransformers.normalizeWatchlistCollection(watchlists);
    return { data: merge(data, entities), ids, pagingInfo, isFetchingNext: false };
  }),
  request('isFetchingNext', Actions.fetchNextRequest),
  success('isFetchingNext', Actions.fetchNextSuccess, foldPage),
  success('isFetchingNext', Actions.fetchNextContentSuccess, foldPage),

  request('isFetchingById', Actions.fetchByIdRequest),
  request('isFetchingById', Actions.fetchContentByIdRequest),
  success('isFetchingById', Actions.fetchByIdSuccess, storeDetailed),
  success('isFetchingById', Actions.fetchContentByIdSuccess, storeDetailed),
  request('isFetchingNextVods', Actions.fetchNextVodsRequest),
  request('isFetchingNextVods', Actions.fetchNextContentRequest),
  success('isFetchingNextVods', Actions.fetchNextVodsSuccess, (state, page) => {
    const watchlist = WatchlistTransformers.normalizeDetailedWatchlist(page);
    const held = state.data[page.watchlistExternalId]?.content ?? [];
    return store(state, { ...watchlist, content: union(held, watchlist.content ?? []) });
  }),

  request('isCreating', Actions.createRequest),
  success('isCreating', Actions.createSuccess),
  request('isDeleting', Actions.deleteRequest),
  success('isDeleting', Actions.deleteSuccess, (state, { watchlistExternalId }) => {
    const { [String(watchlistExternalId)]: _, ...data } = state.data;
    return { data, ids: state.ids.filter((id) => String(id) !== String(watchlistExternalId)) };
  }),
  request('isRenaming', Actions.renameRequest),
  success('isRenaming', Actions.renameSuccess, (state, { watchlistExternalId, name }) =>
    changeHeld(state, watchlistExternalId, { name }),
  ),
  request('isSaving', Actions.saveRequest),
  success('isSaving', Actions.saveSuccess),

  request('isAdding', Actions.addVodRequest),
  success('isAdding', Actions.addVodSuccess, storeChanged),
  request('isAdding', Actions.addContentRequest),
  success('isAdding', Actions.addContentSuccess),
  request('isRemovingVod', Actions.removeVodRequest),
  success('isRemovingVod', Actions.removeVodSuccess, storeChanged),
  request('isRemovingVod', Actions.removeContentRequest),
  success('isRemovingVod', Actions.removeContentSuccess, storeChanged),
  request('isReordering', Actions.reorderRequest),
  success('isReordering', Actions.reorderSuccess, (state, { watchlistExternalId, newContent }) =>
    reorder(state, watchlistExternalId, newContent),
  ),
  request('isReordering', Actions.reorderContentRequest),
  success(
    'isReordering',
    Actions.reorderContentSuccess,
    (state, { watchlistExternalId, content }) => reorder(state, watchlistExternalId, content),
  ),

  on(Actions.errorRequest, (state, error) => ({ ...state, ...idle, error })),
  on(Actions.clearError, (state) => ({ ...state, error: undefined })),
  // The next viewer has lists of their own.
  on(ProfileActions.resetProfile, () => initialState),
);
