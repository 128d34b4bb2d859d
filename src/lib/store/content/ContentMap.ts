import { isEqual } from '../../../foundation/values';
import type { ContentItem, ContentKey } from './model';

/** How many items may stand apart before they join the others. */
const MOST_RECENT = 512;

type Items = ReadonlyMap<ContentKey, ContentItem>;

/**
 * Items by their keys, in the order in which each key first came. It never changes: `with` gives
 * another one. That copies only what came lately, since to copy thousands of items takes longer than
 * all else that an answer needs.
 */
export class ContentMap {
  constructor(
    private readonly settled: Items = new Map(),
    private readonly recent: Items = new Map(),
  ) {}

  get(key: ContentKey): ContentItem | undefined {
    return this.recent.get(key) ?? this.settled.get(key);
  }

  *[Symbol.iterator](): Generator<[ContentKey, ContentItem]> {
    for (const [key, item] of this.settled) yield [key, this.recent.get(key) ?? item];
    for (const [key, item] of this.recent) if (!this.settled.has(key)) yield [key, item];
  }

  /** An item that says nothing new stays the very same record, so that its card is not drawn again. */
  with(items: Record<ContentKey, ContentItem>): ContentMap {
    const changed = Object.entries(items).filter(([key, item]) => !isEqual(this.get(key), item));
    if (changed.length === 0) return this;
    const recent = new Map(this.recent);
    for (const [key, item] of changed) recent.set(key, item);
    if (recent.size <= MOST_RECENT) return new ContentMap(this.settled, recent);

    const settled = new Map(this.settled);
    for (const [key, item] of recent) settled.set(key, item);
    return new ContentMap(settled);
  }
}
