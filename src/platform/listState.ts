export interface LineRange {
  first: number;
  /** Index of the first line after the range. */
  end: number;
}

const areSeparate = (one: LineRange, other: LineRange) =>
  one.end < other.first || other.end < one.first;

/** Returns the smallest range that contains both ranges. */
export const union = (one: LineRange, other: LineRange): LineRange => ({
  first: Math.min(one.first, other.first),
  end: Math.max(one.end, other.end),
});

/**
 * Returns the range `wanted`, but at most `step` lines longer than `previous` at each end. If there is
 * a gap between the two ranges, returns `wanted` unchanged.
 */
export function growTowards(previous: LineRange, wanted: LineRange, step: number): LineRange {
  const next = areSeparate(previous, wanted)
    ? wanted
    : {
        first: Math.max(wanted.first, previous.first - step),
        end: Math.min(wanted.end, previous.end + step),
      };
  // Return the same object if nothing changes, so that React skips the render.
  return next.first === previous.first && next.end === previous.end ? previous : next;
}

/**
 * Returns a range with all `needed` lines. It also keeps the `previous` lines within `limit`, if there
 * is no gap between them and the needed ones.
 */
export function extend(previous: LineRange, needed: LineRange, limit: LineRange): LineRange {
  if (areSeparate(previous, needed)) return needed;
  const kept = {
    first: Math.max(previous.first, limit.first),
    end: Math.min(previous.end, limit.end),
  };
  return union(kept, needed);
}

/**
 * The scroll position of a list and the measured lengths of its lines. This object is kept when the
 * list is unmounted, so that the list can continue at the same position later.
 */
export class ListState {
  offset = 0;
  /**
   * Key of the line that had the focus last, or an empty text. A row keeps the key when the focus
   * leaves the row, so that the focus can return there. A vertical list forgets the key.
   */
  lastFocusedKey = '';
  /**
   * Whether a mounted list uses this state. Two lists can't share a state, so a second list in the same
   * line gets a new one.
   */
  isInUse = false;
  private readonly lengths = new Map<string, number>();
  private readonly nested = new Map<string, ListState>();

  /** Returns the state of the list that is nested in the line with this key. */
  getNested(key: string): ListState {
    const state = this.nested.get(key) ?? new ListState();
    this.nested.set(key, state);
    return state;
  }

  setLength(key: string, length: number) {
    this.lengths.set(key, length);
  }

  get averageLength(): number {
    const seen = [...this.lengths.values()];
    return seen.reduce((sum, length) => sum + length, 0) / Math.max(seen.length, 1);
  }

  /**
   * Returns the total length of these lines of the list. Lines that were never measured count with the
   * average length.
   */
  lengthOf(keys: readonly string[]): number {
    const average = this.averageLength;
    return keys.reduce((sum, key) => sum + (this.lengths.get(key) ?? average), 0);
  }

  /** Returns the range of the lines of the list that are at least partly between two offsets. */
  findRange(keys: readonly string[], from: number, to: number): LineRange {
    const average = this.averageLength;
    // Return an empty range if no line has been measured yet.
    if (average === 0) return { first: 0, end: 0 };
    let [start, first, end] = [0, 0, 0];
    for (const key of keys) {
      const next = start + (this.lengths.get(key) ?? average);
      if (next <= from) first++;
      if (start < to) end++;
      start = next;
    }
    return { first: Math.min(first, Math.max(keys.length - 1, 0)), end };
  }
}
