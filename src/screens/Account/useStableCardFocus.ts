import { useLayoutEffect, useRef } from 'react';
import { currentFocusKeyRef, screenFocusKeys } from '../../focus/focusMemory';
import { rememberAsLastFocused, setFocus } from '../../focus/registry';
import type { Id } from '../../lib/store/content/model';

interface Card {
  id: Id;
  focusKey: string;
}

/**
 * Keeps the focus on the same card when cards in a grid change their positions. If the focused card was
 * removed, focuses the card that is now at its position, or else the last card.
 */
export function useStableCardFocus(cards: Card[]) {
  const previousCards = useRef(cards);
  useLayoutEffect(() => {
    const previous = previousCards.current;
    previousCards.current = cards;
    const findNewKey = (focusKey: string) => {
      const index = previous.findIndex((card) => card.focusKey === focusKey);
      if (index < 0) return undefined;
      const isSame = ({ id }: Card) => id === previous[index]?.id;
      const [next] = [...cards.slice(index, index + 1), ...cards].filter(isSame);
      return (next ?? cards[index] ?? cards.at(-1))?.focusKey;
    };
    // Also update the focus key that is remembered for each screen, so that the focus returns to the
    // same card when the viewer comes back to the screen.
    for (const [screen, focusKey] of Object.entries(screenFocusKeys)) {
      const newKey = findNewKey(focusKey);
      if (!newKey) continue;
      screenFocusKeys[screen] = newKey;
      rememberAsLastFocused(newKey);
    }
    const focusKey = findNewKey(currentFocusKeyRef.current);
    if (!focusKey) return;
    // Also change the remembered key, in case a dialog covers the grid: the focus then returns to this
    // card when the dialog closes.
    currentFocusKeyRef.current = focusKey;
    setFocus(focusKey);
  });
}
