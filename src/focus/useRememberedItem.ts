import { useContext, useLayoutEffect, useRef } from 'react';
import { FocusScope } from './scope';

/**
 * Updates which card a row remembers as the last focused one when items are added, moved or removed. If
 * the item of that card is removed, the row remembers the card that moves to its position.
 */
export function useRememberedItem<Item>(
  items: readonly Item[],
  idOf: (item: Item) => unknown,
  keyOf: (item: Item, index: number) => string,
) {
  const group = useContext(FocusScope);
  const previousItems = useRef(items);
  // biome-ignore lint/correctness/useExhaustiveDependencies: focus keys change only when the items do
  useLayoutEffect(() => {
    const previous = previousItems.current;
    previousItems.current = items;
    const currentKeys = new Set([...group.members].map(({ key }) => key));
    group.lastChildren = group.lastChildren.map((key) => {
      if (currentKeys.has(key)) return key;
      const oldIndex = previous.findIndex((item, index) => keyOf(item, index) === key);
      const oldItem = previous[oldIndex];
      if (!oldItem) return key;
      const newIndex = items.findIndex((item) => idOf(item) === idOf(oldItem));
      const index = newIndex < 0 ? Math.min(oldIndex, items.length - 1) : newIndex;
      const item = items[index];
      return item ? keyOf(item, index) : key;
    });
  }, [items]);
}
