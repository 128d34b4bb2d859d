import { isContentVod } from '../content/predicates';

const getFirstEntry = (watchlist: unknown) => {
  const { content } = (watchlist ?? {}) as { content?: unknown };
  return Array.isArray(content) ? { hasContent: true, first: content[0] } : { hasContent: false };
};

/**
 * Whether a watchlist contains its titles instead of their keys. Also true for an empty watchlist.
 * False if the first title is a series or another title that isn't a video.
 */
export function isDetailedWatchlist(watchlist: unknown): boolean {
  const { hasContent, first } = getFirstEntry(watchlist);
  return hasContent && (first === undefined || isContentVod(first));
}

/**
 * Whether a watchlist contains the keys of its titles instead of the titles. Also true for an empty
 * watchlist.
 */
export function isNormalizedDetailedWatchlist<List>(
  watchlist: List,
): watchlist is List & { content: string[] } {
  const { hasContent, first } = getFirstEntry(watchlist);
  return hasContent && (first === undefined || typeof first === 'string');
}
