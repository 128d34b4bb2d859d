import { Refusal } from './answer';

const encode = (position: number) => Buffer.from(`at ${position}`).toString('base64');

function decode(cursor: string): number {
  const position = /^at (\d+)$/.exec(Buffer.from(cursor, 'base64').toString())?.[1];
  if (!position) throw new Refusal(400, '"lastSeen" is no cursor of this list');
  return Number(position);
}

/** A whole number from the query, within bounds. */
export function numberFrom(query: URLSearchParams, name: string, otherwise: number, most = 100) {
  const given = query.get(name);
  if (given === null) return otherwise;
  if (!/^\d+$/.test(given)) throw new Refusal(400, `"${name}" must be a whole number`);
  return Math.min(Number(given), most);
}

/**
 * One page of a list that is read by cursor. A page with entries always carries a cursor: clients
 * tell a new page from the one they hold by it.
 */
export function pageAfter<T>(all: readonly T[], lastSeen: string | null, size: number) {
  const start = lastSeen ? decode(lastSeen) : 0;
  const items = all.slice(start, start + size);
  const end = start + items.length;
  return {
    items,
    paging: {
      lastSeen: items.length > 0 ? encode(end) : lastSeen,
      moreDataAvailable: end < all.length,
    },
  };
}

/** One page of a list whose pages are numbered from 1 (`p`, `rpp`). */
export function numberedPage<T>(all: readonly T[], query: URLSearchParams, usualSize = 25) {
  const size = Math.max(numberFrom(query, 'rpp', usualSize), 1);
  const page = Math.max(numberFrom(query, 'p', 1, Number.MAX_SAFE_INTEGER), 1);
  return {
    items: all.slice((page - 1) * size, page * size),
    page,
    totalPages: Math.ceil(all.length / size),
    totalResults: all.length,
  };
}
