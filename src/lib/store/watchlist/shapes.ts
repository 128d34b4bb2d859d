import { isContentVod } from '../content/predicates';

const firstOf = (watchlist: unknown) => {
  const { content } = (watchlist ?? {}) as { content?: unknown };
  return Array.isArray(content) ? { hasContent: true, first: content[0] } : { hasContent: false };
};

/** A list that came with its titles; an empty one counts, too. */
export function isDetailedWatchlist(watchlist: unknown): boolean {
  const { hasContent, first } = firstOf(watchlist);
  return hasContent && (first === undefined || isContentVod(first));
}

/** A list as the store keeps it: with keys in the place of its titles. */
export function isNormalizedDetailedWatchlist<List>(
  watchlist: List,
): watchlist is List & { content: string[] } {
  const { hasContent, first } = firstOf(watchlist);
  return hasContent && (first === undefined || typeof first === 'string');
}
