import type { ContentItem } from '../content/model';
import { normalizeContentList } from '../content/normalise';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import type { DetailedWatchlist, WatchlistRecord } from './actions';

/** What a card has room for. */
const PICTURES = 4;

const getThumbnails = (items: Pick<ContentItem, 'thumbnailUrl'>[]): string[] =>
  items.flatMap(({ thumbnailUrl }) => thumbnailUrl || []).slice(0, PICTURES);

/** An opened list with keys in the place of its titles, which stand with all other content. */
const normalizeDetailedWatchlist = (answer: DetailedWatchlist): WatchlistRecord => ({
  ...answer,
  content: normalizeContentList(answer.content).ids,
});

function normalizeWatchlistCollection(answer: WatchlistRecord[] | undefined) {
  const records = withoutInvalidFields(answer ?? []);
  return {
    entities: Object.fromEntries(records.map((record) => [record.watchlistExternalId, record])),
    ids: records.map(({ watchlistExternalId }) => watchlistExternalId),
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
