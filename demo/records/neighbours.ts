import { HttpError } from '../core/http';

/**
 * Returns the entries before and after one entry of a list, up to `size` on each side. Throws a 404 if
 * the list doesn't have the entry.
 */
export function neighboursOf<T>(all: readonly T[], isTarget: (one: T) => boolean, size: number) {
  const index = all.findIndex(isTarget);
  if (index < 0) throw new HttpError(404, 'The list has no such entry');
  return {
    preceding: all.slice(Math.max(index - size, 0), index),
    following: all.slice(index + 1, index + 1 + size),
  };
}
