export interface Window {
  first: number;
  /** One after the last. */
  end: number;
}

const isApart = (one: Window, other: Window) => one.end < other.first || other.end < one.first;

/** Both, with what lies between them. */
export const union = (one: Window, other: Window): Window => ({
  first: Math.min(one.first, other.first),
  end: Math.max(one.end, other.end),
});

/** What is drawn of a window next, with so many more lines at either end. */
export function approach(held: Window, wanted: Window, step: number): Window {
  const next = isApart(held, wanted)
    ? wanted
    : {
        first: Math.max(wanted.first, held.first - step),
        end: Math.min(wanted.end, held.end + step),
      };
  return next.first === held.first && next.end === held.end ? held : next;
}

/** What is needed, and of what is drawn as much as may stay. */
export function keep(held: Window, needed: Window, room: Window): Window {
  if (isApart(held, needed)) return needed;
  const kept = { first: Math.max(held.first, room.first), end: Math.min(held.end, room.end) };
  return union(kept, needed);
}

/** Where a list stands, and how long its entries are, as far as they were seen. */
export class ListPlace {
  offset = 0;
  /** The key of the entry that had the focus last. */
  entered = '';
  /** Whether a list that is drawn stands here. */
  isTaken = false;
  private readonly lengths = new Map<string, number>();
  private readonly places = new Map<string, ListPlace>();

  /** The place of a list inside an entry. */
  inside(key: string): ListPlace {
    const place = this.places.get(key) ?? new ListPlace();
    this.places.set(key, place);
    return place;
  }

  note(key: string, length: number) {
    this.lengths.set(key, length);
  }

  get averageLength(): number {
    const seen = [...this.lengths.values()];
    return seen.reduce((sum, length) => sum + length, 0) / Math.max(seen.length, 1);
  }

  /** The length of these entries together; those never seen count as average ones. */
  lengthOf(keys: readonly string[]): number {
    const average = this.averageLength;
    return keys.reduce((sum, key) => sum + (this.lengths.get(key) ?? average), 0);
  }

  /** The entries that lie between two offsets, at least in part. */
  between(keys: readonly string[], from: number, to: number): Window {
    const average = this.averageLength;
    // Nothing was seen yet, so the list stands at its beginning.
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
