import type { ContentItem, Id } from '../content/model';
import { keyOf } from '../content/normalise';
import { isContentVod, isContentVodSeason } from '../content/predicates';
import { ContentSelectors } from '../content/selectors';
import { EContentType } from '../content/vocabulary';
import { storeChange, storeEntry, withRecentEntries } from '../core/recentChanges';
import { SeasonSelectors } from '../season/selectors';
import type { AppState } from '../slices';
import {
  type AddedContent,
  type DetailedWatchlist,
  WATCHLIST_OWNERSHIP,
  type WatchlistRecord,
} from './actions';
import { WatchlistSelectors } from './selectors';
import { WatchlistTransformers } from './transformers';

// This module remembers what the viewer has changed in watchlists, and corrects older responses.

type ById = Pick<WatchlistRecord, 'watchlistExternalId'>;
export type Title = { id: Id; type: string };

/** Name of the list with all watchlists of the viewer. */
const WATCHLISTS = 'WATCHLISTS';
/** Returns the name of the list with the titles of a watchlist. */
const getTitleList = ({ watchlistExternalId }: ById) => `WATCHLIST_TITLES.${watchlistExternalId}`;

/** Remembers that the viewer has added a watchlist to their own ones or deleted it. */
export const rememberWatchlist = (watchlist: WatchlistRecord, isListed: boolean) =>
  storeEntry(WATCHLISTS, watchlist, isListed);

/**
 * Remembers a watchlist that the viewer has just created. The service has sent only its id, so the
 * owner is taken from another watchlist of the viewer.
 */
export function rememberCreatedWatchlist(state: AppState, created: WatchlistRecord) {
  const { OWNED } = WATCHLIST_OWNERSHIP;
  const other = Object.values(WatchlistSelectors.getNormalizedWatchlists(state)).find(
    (watchlist) => watchlist?.ownership === OWNED,
  );
  const { ownerExternalId } = other ?? {};
  rememberWatchlist({ ...created, ownership: OWNED, ownerExternalId, thumbnails: [] }, true);
}

/** Remembers the images on the card of a watchlist, because they have changed with its titles. */
export function rememberThumbnails(
  state: AppState,
  { watchlistExternalId }: ById,
  thumbnails: string[] | undefined,
) {
  const before = WatchlistSelectors.getNormalizedWatchlistById(state, watchlistExternalId);
  if (before) storeChange(before, { thumbnails });
}

export const rememberRemovedTitle = (watchlist: ById, title: Title) =>
  storeEntry(getTitleList(watchlist), title, false);

/** Returns a title from the store. Undefined if no response has contained it yet. */
function findTitle(
  state: AppState,
  { id, contentType: type }: AddedContent['content'][number],
): Partial<ContentItem> | undefined {
  if (isContentVod({ type })) return ContentSelectors.getVideo(state, id);
  const item = ContentSelectors.getContent(state, keyOf({ type, id }));
  if (item || !isContentVodSeason({ type })) return item;
  // The page of a season stores it separately, with its episodes.
  const season = SeasonSelectors.getSeasonById(state, id);
  if (!season) return undefined;
  const { episodes: _, paging: __, ...others } = season;
  return { ...others, type: EContentType.VOD_SEASON };
}

/** Remembers titles that the viewer has added to a watchlist, if the store contains them. */
export function rememberAddedTitles(state: AppState, request: AddedContent) {
  const titles = request.content.flatMap((title) => findTitle(state, title) ?? []);
  for (const title of titles) storeEntry(getTitleList(request), title, true);
  const { watchlistExternalId: id } = request;
  const thumbnails = WatchlistSelectors.getNormalizedWatchlistById(state, id)?.thumbnails ?? [];
  const images = [...thumbnails.map((thumbnailUrl) => ({ thumbnailUrl })), ...titles];
  rememberThumbnails(state, request, WatchlistTransformers.getThumbnails(images));
}

/** Corrects a page of the viewer's watchlists. New watchlists are added to the first page. */
export function withRecentWatchlists<Page extends { watchlists?: WatchlistRecord[] | null }>(
  page: Page,
  address: string,
  isFirstPage: boolean,
) {
  const { kept, added } = withRecentEntries(WATCHLISTS, page.watchlists ?? [], { address });
  return { ...page, watchlists: isFirstPage ? [...added, ...kept] : kept };
}

/**
 * Corrects a page of a watchlist's titles. New titles are added to the end of the last page, where the
 * service adds them.
 */
export function withRecentTitles(page: DetailedWatchlist, address: string): DetailedWatchlist {
  const { kept, added } = withRecentEntries(getTitleList(page), page.content ?? [], { address });
  const isLastPage = !page.pagingInfo?.moreDataAvailable;
  return { ...page, content: isLastPage ? [...kept, ...added.reverse()] : kept };
}

/**
 * Returns a watchlist that the viewer has recently created, without its titles. Returns undefined for
 * all other watchlists.
 */
export const findCreatedWatchlist = (id: Id): DetailedWatchlist | undefined =>
  withRecentEntries<DetailedWatchlist>(WATCHLISTS, []).added.find(
    ({ watchlistExternalId }) => String(watchlistExternalId) === String(id),
  );
