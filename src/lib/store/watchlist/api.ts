/*
 * Sends the requests for watchlists and corrects the pages it reads with what the viewer has
 * recently changed, since a response may be older than the change. The functions that read a
 * single watchlist come from `createFetch` and differ just in the API version. `create`, `remove`
 * and `rename` return a small record built from the new id or from the request, not a full
 * watchlist.
 */
import type { ContentItem, Id } from '../content/model';
import { api, dataOf } from '../core/api';
import { failureOf, isNotFound } from '../core/failures';
import type { Cursor, PagingInfo } from '../core/paging';
import {
  type DetailedWatchlist,
  WATCHLIST_OWNERSHIP,
  type WatchlistOwnership,
  type WatchlistRecord,
} from './actions';
import { findCreatedWatchlist, withRecentTitles, withRecentWatchlists } from './recentWatchlists';

const PATH = '/user/watchlist';
export const PER_PAGE = 25;
const v3 = { version: 'v3' } as const;
const v4 = { version: 'v4' } as const;

interface ById {
  watchlistExternalId: Id;
}
interface Page {
  lastSeen?: Cursor;
  rpp?: number;
}
interface Owned extends ById, Page {
  ownerExternalId?: string;
  ownership?: WatchlistOwnership;
}
interface TypedContent {
  contentType: string;
  id: string;
}
type Version = typeof v3 | typeof v4;

/**
 * Encodes the parts, so a slash in an id can't add a segment. An undefined or empty part leaves an
 * empty segment: `createPath(7, 'a b', '')` gives `/user/watchlist/7/a%20b/`.
 */
const createPath = (...parts: (Id | undefined)[]) =>
  [PATH, ...parts.map((part) => encodeURIComponent(part ?? ''))].join('/');
const createPageQuery = ({ lastSeen, rpp = PER_PAGE }: Page) => ({
  queryParams: { rpp, lastSeen: lastSeen ?? undefined },
});
/** Returns a text that identifies the responses to a request. */
const addressOf = (path: string, options: object) => `${path} ${JSON.stringify(options)}`;

/**
 * The inner function has a name because it calls itself to skip pages that are empty after the
 * correction.
 */
const createFetch = (version: Version) =>
  async function fetchPage(request: Owned): Promise<DetailedWatchlist> {
    const { watchlistExternalId: id, ownerExternalId, ownership, ...page } = request;
    // The URL of a shared watchlist also contains the id of its owner, and ends with a slash.
    const isShared = ownership === WATCHLIST_OWNERSHIP.SHARED;
    const path = isShared ? createPath(id, ownerExternalId, '') : createPath(id);
    const options = { ...version, ...createPageQuery(page) };
    const sent = await dataOf(api.get<DetailedWatchlist>(path, options)).catch((error) => {
      // The replica that has responded may not know a new watchlist yet.
      const created = isNotFound(failureOf(error)) && findCreatedWatchlist(id);
      if (created) return created;
      // Reached by other errors, and by a missing watchlist that is not among the recently created
      // ones.
      throw error;
    });
    // The address contains the cursor, the page size and the version, so the responses for
    // different pages are told apart.
    const watchlist = withRecentTitles(sent, addressOf(path, options));
    const { content, pagingInfo } = watchlist;
    // Continue with the next page if the viewer has removed all titles of this one: screens only load
    // more when a title has the focus.
    const isCleared = content?.length === 0 && sent.content?.length;
    // Keeps the id, the owner and the page size, and moves just the cursor. If the viewer has
    // removed all 25 titles of a page and more exist, the next page is returned instead. Without
    // more data, the empty page is returned, which ends the recursion.
    return isCleared && pagingInfo?.moreDataAvailable
      ? fetchPage({ ...request, lastSeen: pagingInfo.lastSeen })
      : watchlist;
  };

interface Collection {
  watchlists: WatchlistRecord[];
  pagingInfo: PagingInfo;
}

/**
 * Requests for watchlists. Version 3 of the API supports only videos, version 4 all types of titles.
 */
export const WatchlistApi = {
  async fetch(page: Page) {
    const options = { ...v3, ...createPageQuery(page) };
    const collection = await dataOf(api.get<Collection>(PATH, options));
    // A request without a cursor is for the first page, where new watchlists are added.
    return withRecentWatchlists(collection, addressOf(PATH, options), !page.lastSeen);
  },
  fetchById: createFetch(v3),
  fetchNextVods: createFetch(v3),
  fetchContentById: createFetch(v4),
  fetchNextContent: createFetch(v4),

  async create(name: string) {
    const { id } = await dataOf(api.post<{ id: Id }>(PATH, { name }, v3));
    return { watchlistExternalId: id };
  },
  async remove({
    watchlistExternalId,
    ownerExid,
    ownership,
    watchlistExists = true,
  }: ById & { ownerExid?: string; ownership?: WatchlistOwnership; watchlistExists?: boolean }) {
    // If this is false, no request is sent, but the result is the same as after a deletion.
    if (watchlistExists)
      await api.delete(createPath(ownerExid, watchlistExternalId), undefined, v3);
    return { watchlistExternalId, ownership };
  },
  async rename({ watchlistExternalId, name }: ById & { name: string }) {
    await api.put(createPath(watchlistExternalId), { name }, v3);
    return { name, watchlistExternalId };
  },
  save: ({
    ownerExternalId,
    watchlistExternalId,
  }: Pick<WatchlistRecord, 'ownerExternalId' | 'watchlistExternalId'>) =>
    api.post(createPath(ownerExternalId, watchlistExternalId, 'save'), null, v3),

  // The service gets just the ids, in the order of `newContent`.
  reorder: (id: Id, newContent: Pick<ContentItem, 'id'>[], lastSeen: Cursor | undefined) =>
    api.post(
      createPath(id),
      { content: newContent.map((item) => item.id) },
      { ...v3, queryParams: { lastSeen: lastSeen ?? undefined } },
    ),
  // The video comes first here, but second in `removeVod`. Both are of type `Id`, so the compiler
  // doesn't notice swapped arguments.
  addVod: (vodId: Id, id: Id) => api.post(createPath(id, 'vods'), { content: [vodId] }, v3),
  removeVod: (id: Id, vodId: Id) => api.delete(createPath(id, 'vods', vodId), undefined, v3),

  addContent: (id: Id, body: { content: TypedContent[] }) =>
    api.post(createPath(id, 'content'), body, v4),
  removeContent: (id: Id, contentType: string, contentId: Id) =>
    api.delete(createPath(id, 'content', contentType, contentId), undefined, v4),
  reorderContent: (id: Id, body: { content: TypedContent[] }, lastSeen: number) =>
    api.post(createPath(id), body, { ...v4, queryParams: { lastSeen } }),
};
