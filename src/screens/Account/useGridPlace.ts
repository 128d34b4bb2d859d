import { type RefObject, useCallback, useLayoutEffect, useRef, useState } from 'react';
import { FocusKeys } from '../../focus/focusKeys';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { setFocus } from '../../focus/registry';
import { useLatest } from '../../focus/useLatest';
import type { Id } from '../../lib/store/content/model';

/** Where the viewer is in a grid. */
export interface GridPlace {
  id: Id;
  /** Counted over all rows. */
  index: number;
}

interface Row {
  videos: { id: Id }[];
  title?: string;
}

export const cardsIn = (rows: Row[]) =>
  rows.flatMap(({ videos }, row) => videos.map(({ id }, column) => ({ id, row, column })));

/** The title of a row that does not stand above the row itself. */
function titleOutOfSight(rows: Row[], row: number): string {
  if (rows[row]?.title !== undefined) return '';
  const titles = rows.slice(0, row).flatMap(({ title }) => title ?? []);
  return titles.at(-1) ?? '';
}

/** Follows the focus through a grid, and leads it back when the grid was away for a while. */
export function useGridPlace(
  rows: Row[],
  keyOf: (id: Id, column: number) => string,
  place: RefObject<GridPlace | undefined> | undefined,
) {
  const latest = useLatest({ rows, place });
  const showTitle = useRef<(title: string) => void>(null);
  const onFocus = useCallback(
    (id: Id) => {
      const { rows, place } = latest.current;
      const cards = cardsIn(rows);
      const index = cards.findIndex((card) => card.id === id);
      if (place) place.current = { id, index };
      showTitle.current?.(titleOutOfSight(rows, cards[index]?.row ?? 0));
    },
    [latest],
  );

  const [returning] = useState(() => {
    // Otherwise the viewer has come by way of the menu, or has gone on there.
    const isFocusFree = currentFocusKeyRef.current === FocusKeys.HIDDEN_FORCE_FOCUS;
    if (!isFocusFree || !place?.current) return undefined;
    const { id, index } = place.current;
    const cards = cardsIn(rows);
    // What has gone has left its place to the next one.
    return cards.find((card) => card.id === id) ?? cards[Math.min(index, cards.length - 1)];
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the grid is drawn anew
  useLayoutEffect(() => {
    if (returning) setFocus(keyOf(returning.id, returning.column));
  }, []);
  return { onFocus, showTitle, rowOfReturn: returning?.row };
}
