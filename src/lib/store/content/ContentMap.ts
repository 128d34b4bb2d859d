import { isEqual } from '../../../foundation/values';
import type { ContentItem, ContentKey } from './model';

/**
 * Maximum number of recently changed items that a `ContentMap` keeps in a separate small map. If there
 * are more, all of them move to the large map.
 */
const MAX_RECENT_ITEMS = 512;

type Items = ReadonlyMap<ContentKey, ContentItem>;

/**
 * An immutable map of items, in the order in which their keys were first added. To change it, call
 * `with`, which returns a new map. Recent changes are kept in a separate small map, because copying
 * thousands of items for each response would be too slow.
 */
export class ContentMap {
  constructor(
    private readonly base: Items = new Map(),
    private readonly recent: Items = new Map(),
  ) {}

  get(key: ContentKey): ContentItem | undefined {
    return this.recent.get(key) ?? this.base.get(key);
  }

  *[Symbol.iterator](): Generator<[ContentKey, ContentItem]> {
    for (const [key, item] of this.base) yield [key, this.recent.get(key) ?? item];
    for (const [key, item] of this.recent) if (!this.base.has(key)) yield [key, item];
  }

  /**
   * Returns a map that also contains the given items. An item that is equal to the stored one keeps the
   * stored object, so that its card doesn't render again.
   */
  with(items: Record<ContentKey, ContentItem>): ContentMap {
    const changed = Object.entries(items).filter(([key, item]) => !isEqual(this.get(key), item));
    if (changed.length === 0) return this;
    const recent = new Map(this.recent);
    for (const [key, item] of changed) recent.set(key, item);
    if (recent.size <= MAX_RECENT_ITEMS) return new ContentMap(this.base, recent);

    const base = new Map(this.base);
    for (const [key, item] of recent) base.set(key, item);
    return new ContentMap(base);
  }
}
