import { HttpError } from './http';

type KeyOf<T> = (entry: T) => string | number;

const encode = (position: number, name: string | number) =>
  Buffer.from(`at ${position} ${name}`).toString('base64');

/**
 * Returns the index at which the page after a cursor starts. The cursor names the last entry of the
 * previous page, which is found even if the list has changed. If the entry was removed or has no key,
 * its old position is used.
 */
function positionAfter<T>(cursor: string, all: readonly T[], keyOf: KeyOf<T>): number {
  const [, position, name] = /^at (\d+) (.*)$/.exec(Buffer.from(cursor, 'base64').toString()) ?? [];
  if (!position) throw new HttpError(400, '"lastSeen" is not a cursor of this list');
  const index = name ? all.findIndex((entry) => String(keyOf(entry)) === name) : -1;
  return index < 0 ? Number(position) : index + 1;
}

/**
 * Returns a whole number from the query, limited to `max`, or `fallback` if the query doesn't have it.
 */
export function numberFrom(query: URLSearchParams, name: string, fallback: number, max = 100) {
  const value = query.get(name);
  if (value === null) return fallback;
  if (!/^\d+$/.test(value)) throw new HttpError(400, `"${name}" must be a whole number`);
  return Math.min(Number(value), max);
}

/**
 * Returns one page of a list, and the cursor for the next page. Lists that can change between two
 * requests need `keyOf`, so that no entry is skipped or sent twice. Each page with entries has its own
 * cursor, because clients recognise a new page by it.
 */
export function pageAfter<T>(
  all: readonly T[],
  lastSeen: string | null,
  size: number,
  keyOf: KeyOf<T> = () => '',
) {
  const start = lastSeen ? positionAfter(lastSeen, all, keyOf) : 0;
  const items = all.slice(start, start + size);
  const end = start + items.length;
  const last = items.at(-1);
  return {
    items,
    paging: {
      lastSeen: last === undefined ? lastSeen : encode(end, keyOf(last)),
      moreDataAvailable: end < all.length,
    },
  };
}

/**
 * Returns the page of a list that the query requests by its number (`p`, from 1) and its size (`rpp`).
 */
export function numberedPage<T>(all: readonly T[], query: URLSearchParams, defaultSize = 25) {
  const size = Math.max(numberFrom(query, 'rpp', defaultSize), 1);
  const page = Math.max(numberFrom(query, 'p', 1, Number.MAX_SAFE_INTEGER), 1);
  return {
    items: all.slice((page - 1) * size, page * size),
    page,
    totalPages: Math.ceil(all.length / size),
    totalResults: all.length,
  };
}
