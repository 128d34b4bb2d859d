import { useLayoutEffect, useRef } from 'react';
import { currentFocusKeyRef, screenFocusKeys } from '../../focus/focusMemory';
import { rememberAsLastFocused, setFocus } from '../../focus/registry';
import type { Id } from '../../lib/store/content/model';

interface Card {
  id: Id;
  focusKey: string;
}

/**
 * Cards move when others come or go. The focus goes along with its card into another row, and from
 * one that is gone to the next one, which has taken its place. So does the place that a viewer comes
 * back to who is on another screen.
 */
export function useFollowedCard(cards: Card[]) {
  const before = useRef(cards);
  useLayoutEffect(() => {
    const held = before.current;
    before.current = cards;
    const keyAfter = (focusKey: string) => {
      const place = held.findIndex((card) => card.focusKey === focusKey);
      if (place < 0) return undefined;
      const isSame = ({ id }: Card) => id === held[place]?.id;
      const [next] = [...cards.slice(place, place + 1), ...cards].filter(isSame);
      return (next ?? cards[place] ?? cards.at(-1))?.focusKey;
    };
    for (const [screen, focusKey] of Object.entries(screenFocusKeys)) {
      const after = keyAfter(focusKey);
      if (!after) continue;
      screenFocusKeys[screen] = after;
      rememberAsLastFocused(after);
    }
    const focusKey = keyAfter(currentFocusKeyRef.current);
    if (!focusKey) return;
    // A question may stand before the grid, and more cards may move until it is answered.
    currentFocusKeyRef.current = focusKey;
    setFocus(focusKey);
  });
}
