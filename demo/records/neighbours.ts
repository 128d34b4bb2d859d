import { HttpError } from '../core/http';

/** What stands before and after one entry of a list, at most `size` on each side, in its order. */
export function neighboursOf<T>(all: readonly T[], isIt: (one: T) => boolean, size: number) {
  const index = all.findIndex(isIt);
  if (index < 0) throw new HttpError(404, 'The list has no such entry');
  return {
    preceding: all.slice(Math.max(index - size, 0), index),
    following: all.slice(index + 1, index + 1 + size),
  };
}
