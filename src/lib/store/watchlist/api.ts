import type { ContentItem, Id } from '../content/model';
import { api, dataOf } from '../core/api';
import type { Cursor, PagingInfo } from '../core/paging';
import {
  type DetailedWatchlist,
  WATCHLIST_OWNERSHIP,
  type WatchlistOwnership,
  type WatchlistRecord,
} from './actions';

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
type PageRequest = ById & Page;
interface Owned extends PageRequest {
  ownerExternalId?: string;
  ownership?: WatchlistOwnership;
}
interface TypedContent {
  contentType: string;
  id: string;
}
type Version = typeof v3 | typeof v4;

const pathOf = (...parts: (Id | undefined)[]) =>
  [PATH, ...parts.map((part) => encodeURIComponent(part ?? ''))].join('/');
const pageQuery = ({ lastSeen, rpp = PER_PAGE }: Page) => ({
  queryParams: { rpp, lastSeen: lastSeen ?? undefined },
});

const getOne = (version: Version) => (request: Owned) => {
  const { watchlistExternalId: id, ownerExternalId, ownership, ...page } = request;
  // The place of somebody else's list ends in a slash.
  const isShared = ownership === WATCHLIST_OWNERSHIP.SHARED;
  const path = isShared ? pathOf(id, ownerExternalId, '') : pathOf(id);
  return dataOf(api.get<DetailedWatchlist>(path, { ...version, ...pageQuery(page) }));
};
const getNextPage =
  (version: Version) =>
  ({ watchlistExternalId, ...page }: PageRequest) =>
    dataOf(
      api.get<DetailedWatchlist>(pathOf(watchlistExternalId), { ...version, ...pageQuery(page) }),
    );

interface Collection {
  watchlists: WatchlistRecord[];
  pagingInfo: PagingInfo;
}

/** Watchlists at the service: version 3 knows videos by their ids, version 4 any kind of title. */
export const WatchlistApi = {
  fetch: (page: Page) => dataOf(api.get<Collection>(PATH, { ...v3, ...pageQuery(page) })),
  fetchById: getOne(v3),
  fetchNextVods: getNextPage(v3),
  fetchContentById: getOne(v4),
  fetchNextContent: getNextPage(v4),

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
    if (watchlistExists) await api.delete(pathOf(ownerExid, watchlistExternalId), undefined, v3);
    return { watchlistExternalId, ownership };
  },
  async rename({ watchlistExternalId, name }: ById & { name: string }) {
    await api.put(pathOf(watchlistExternalId), { name }, v3);
    return { name, watchlistExternalId };
  },
  save: ({
    ownerExternalId,
    watchlistExternalId,
  }: Pick<WatchlistRecord, 'ownerExternalId' | 'watchlistExternalId'>) =>
    api.post(pathOf(ownerExternalId, watchlistExternalId, 'save'), null, v3),

  reorder: (id: Id, newContent: Pick<ContentItem, 'id'>[], lastSeen: Cursor | undefined) =>
    api.post(
      pathOf(id),
      { content: newContent.map((item) => item.id) },
      { ...v3, queryParams: { lastSeen: lastSeen ?? undefined } },
    ),
  addVod: (vodId: Id, id: Id) => api.post(pathOf(id, 'vods'), { content: [vodId] }, v3),
  removeVod: (id: Id, vodId: Id) => api.delete(pathOf(id, 'vods', vodId), undefined, v3),

  addContent: (id: Id, body: { content: TypedContent[] }) =>
    api.post(pathOf(id, 'content'), body, v4),
  removeContent: (id: Id, contentType: string, contentId: Id) =>
    api.delete(pathOf(id, 'content', contentType, contentId), undefined, v4),
  reorderContent: (id: Id, body: { content: TypedContent[] }, lastSeen: number) =>
    api.post(pathOf(id), body, { ...v4, queryParams: { lastSeen } }),
};
