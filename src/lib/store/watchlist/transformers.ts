import type { ContentItem } from '../content/model';
import { normalizeContentList } from '../content/normalise';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import type { DetailedWatchlist, WatchlistRecord } from './actions';

/** Maximum number of images on the card of a watchlist. */
const MAX_THUMBNAILS = 4;

const getThumbnails = (items: Pick<ContentItem, 'thumbnailUrl'>[]): string[] =>
  items.flatMap(({ thumbnailUrl }) => thumbnailUrl || []).slice(0, MAX_THUMBNAILS);

/**
 * Replaces the titles of a watchlist with their keys, because the titles are stored in the slice
 * `content`. Removes duplicates: a title moves to another page if the list changes between two requests.
 */
const normalizeDetailedWatchlist = (answer: DetailedWatchlist): WatchlistRecord => ({
  ...answer,
  content: [...new Set(normalizeContentList(answer.content).ids)],
});

function normalizeWatchlistCollection(answer: WatchlistRecord[] | undefined) {
  const records = withoutInvalidFields(answer ?? []);
  return {
    entities: Object.fromEntries(records.map((record) => [record.watchlistExternalId, record])),
    ids: [...new Set(records.map(({ watchlistExternalId }) => watchlistExternalId))],
  };
}

function arrayMove<Item>(list: readonly Item[], from: number, to: number): Item[] {
  const moved = [...list];
  moved.splice(to, 0, ...moved.splice(from, 1));
  return moved;
}

export const WatchlistTransformers = {
  getThumbnails,
  normalizeDetailedWatchlist,
  normalizeWatchlistCollection,
  arrayMove,
};
