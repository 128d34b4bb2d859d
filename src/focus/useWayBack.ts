import { useContext, useLayoutEffect, useRef } from 'react';
import { FocusScope } from './scope';

/**
 * Titles may come, move and go while another screen covers their row. Whoever comes back finds the
 * focus on the card that was left, or on the one that has taken its place.
 */
export function useWayBack<Item>(
  items: readonly Item[],
  idOf: (item: Item) => unknown,
  keyOf: (item: Item, index: number) => string,
) {
  const group = useContext(FocusScope);
  const before = useRef(items);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only other items have other keys
  useLayoutEffect(() => {
    const held = before.current;
    before.current = items;
    const present = new Set([...group.members].map(({ key }) => key));
    group.lastChildren = group.lastChildren.map((key) => {
      if (present.has(key)) return key;
      const place = held.findIndex((item, index) => keyOf(item, index) === key);
      const left = held[place];
      if (!left) return key;
      const moved = items.findIndex((item) => idOf(item) === idOf(left));
      const index = moved < 0 ? Math.min(place, items.length - 1) : moved;
      const item = items[index];
      return item ? keyOf(item, index) : key;
    });
  }, [items]);
}
