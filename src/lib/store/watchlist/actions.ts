/*
 * Defines the records of watchlists and the payloads of their actions. Operations come in pairs: a
 * request action carries what the API call needs, and a success action carries the result, if
 * there is one. Failures share `errorRequest`. Titles are handled either as videos, by id alone,
 * or as content of several types, by type and id.
 */
import type { ContentItem, ContentKey, Id } from '../content/model';
import { creators } from '../core/actions';
import type { Failure } from '../core/failures';
import type { Cursor, PagingInfo } from '../core/paging';

export const WATCHLIST_OWNERSHIP = { OWNED: 'OWNED', SHARED: 'SHARED' } as const;
/**
 * The keys equal the values, so this type also describes the values: 'OWNED' or 'SHARED'.
 */
export type WatchlistOwnership = keyof typeof WATCHLIST_OWNERSHIP;

/** A named list of titles that belongs to a viewer. The service sends more fields than these. */
export interface WatchlistRecord<Entry = ContentKey> {
  watchlistExternalId: Id;
  name?: string;
  ownership?: WatchlistOwnership;
  ownerExternalId?: string;
  /** URLs of up to four images for the card of the watchlist. */
  thumbnails?: string[];
  /** The titles of the watchlist. Undefined until the watchlist was opened. */
  content?: Entry[];
  /**
   * Describes the titles in `content`, not the list of watchlists. Its `lastSeen` is the cursor
   * for the next titles.
   */
  pagingInfo?: PagingInfo;
}

/** A watchlist that contains its titles instead of their keys, as in responses of the service. */
export type DetailedWatchlist = WatchlistRecord<ContentItem>;

interface Collection {
  watchlists: WatchlistRecord[];
  /**
   * The position in the list of watchlists, not in the titles of one.
   */
  pagingInfo: PagingInfo;
}

interface ById {
  watchlistExternalId: Id;
}
/**
 * For a shared watchlist, both optional fields are needed to build the URL. Without them, the
 * watchlist is requested by its id alone.
 */
export type OwnedRequest = ById & { ownerExternalId?: string; ownership?: WatchlistOwnership };
/**
 * Without `lastSeen`, the request is for the first page. The API module replaces a missing `rpp`
 * with 25.
 */
type PageRequest = ById & { lastSeen?: Cursor; rpp?: number };
/**
 * Takes no argument, unlike `WithOutcomeCallback`, so it can't tell the caller about a failure.
 */
type WithSuccessCallback = { callback?: () => void };
/** The callback is called after success and after failure. After a failure, it receives the reason. */
type WithOutcomeCallback = { callback?: (failure?: Failure) => void };
/**
 * `watchlist` is optional, so code that handles the action must accept a change without a record.
 */
type ChangedWatchlist = { watchlist?: WatchlistRecord };
/**
 * An array, so that one request can add several titles. The type is sent with the id, because
 * version 4 of the API accepts more than videos.
 */
export type AddedContent = ById & { content: { contentType: string; id: string }[] };
type VideoChange = ById & WithSuccessCallback & { contentId: Id };

const action = creators('Watchlist');
export const WatchlistActions = {
  fetchRequest: action<{ callback?: (isDone: boolean) => void } | undefined>('FETCH_REQUEST'),
  fetchSuccess: action<Collection>('FETCH_SUCCESS'),
  fetchNextRequest: action<{ lastSeen?: Cursor }>('FETCH_NEXT_REQUEST'),
  fetchNextSuccess: action<Collection>('FETCH_NEXT_SUCCESS'),
  fetchByIdRequest: action<OwnedRequest>('FETCH_BY_ID_REQUEST'),
  fetchByIdSuccess: action<DetailedWatchlist>('FETCH_BY_ID_SUCCESS'),
  createRequest: action<{ name: string; callback?: (id: Id) => void }>('CREATE_REQUEST'),
  createSuccess: action<ById>('CREATE_SUCCESS'),
  deleteRequest: action<
    ById &
      WithSuccessCallback & {
        /**
         * Goes into the URL before the id of the watchlist.
         */
        ownerExid?: string;
        ownership?: WatchlistOwnership;
        /**
         * False skips the call to the service but still leads to the result of a deletion.
         * Undefined counts as true.
         */
        watchlistExists?: boolean;
      }
  >('DELETE_REQUEST'),
  deleteSuccess: action<ById & { ownership?: WatchlistOwnership }>('DELETE_SUCCESS'),
  renameRequest: action<ById & WithSuccessCallback & { name: string }>('RENAME_REQUEST'),
  renameSuccess: action<ById & { name: string }>('RENAME_SUCCESS'),
  reorderRequest: action<
    ById & { newContent: ContentItem[]; lastSeen?: Cursor; callReorderApi?: boolean }
  >('REORDER_REQUEST'),
  reorderSuccess: action<ById & { newContent: ContentItem[] }>('REORDER_SUCCESS'),
  removeVodRequest: action<VideoChange>('REMOVE_VOD_REQUEST'),
  removeVodSuccess: action<ChangedWatchlist>('REMOVE_VOD_SUCCESS'),
  fetchNextVodsRequest: action<PageRequest>('FETCH_NEXT_VODS_REQUEST'),
  fetchNextVodsSuccess: action<DetailedWatchlist>('FETCH_NEXT_VODS_SUCCESS'),
  saveRequest: action<{ watchlist: WatchlistRecord }>('SAVE_REQUEST'),
  saveSuccess: action<unknown>('SAVE_SUCCESS'),
  addVodRequest: action<VideoChange>('ADD_VOD_REQUEST'),
  addVodSuccess: action<ChangedWatchlist>('ADD_VOD_SUCCESS'),
  errorRequest: action<Failure & Partial<ById>>('ERROR'),
  clearError: action('CLEAR_ERROR'),
  fetchContentByIdRequest: action<OwnedRequest & WithOutcomeCallback>(
    'FETCH_CONTENT_BY_ID_REQUEST',
  ),
  fetchContentByIdSuccess: action<DetailedWatchlist>('FETCH_CONTENT_BY_ID_SUCCESS'),
  fetchNextContentRequest: action<PageRequest>('FETCH_NEXT_CONTENT_REQUEST'),
  fetchNextContentSuccess: action<Collection>('FETCH_NEXT_CONTENT_SUCCESS'),
  addContentRequest: action<AddedContent & WithOutcomeCallback>('ADD_CONTENT_REQUEST'),
  addContentSuccess: action('ADD_CONTENT_SUCCESS'),
  removeContentRequest: action<ById & WithOutcomeCallback & { contentId: Id; contentType: string }>(
    'REMOVE_CONTENT_REQUEST',
  ),
  removeContentSuccess: action<ChangedWatchlist>('REMOVE_CONTENT_SUCCESS'),
  reorderContentRequest: action<
    ById & { reorderedContent: { currentIndex: number; newIndex: number } }
  >('REORDER_CONTENT_REQUEST'),
  reorderContentSuccess: action<ById & { content: ContentItem[] }>('REORDER_CONTENT_SUCCESS'),
};
