import { type RefObject, useCallback, useLayoutEffect, useRef, useState } from 'react';
import { FocusKeys } from '../../focus/focusKeys';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { setFocus } from '../../focus/registry';
import { useLatest } from '../../focus/useLatest';
import type { Id } from '../../lib/store/content/model';

/** The card of a grid that had the focus last, and how far the grid was scrolled, in pixels. */
export interface GridPosition {
  id: Id;
  /** Index of the card, counted across all rows. */
  index: number;
  offset: number;
}

interface Row {
  videos: { id: Id }[];
  title?: string;
}

export const listCards = (rows: Row[]) =>
  rows.flatMap(({ videos }, row) => videos.map(({ id }, column) => ({ id, row, column })));

/**
 * Returns the heading that is repeated at the top of the grid while this row has the focus. Returns an
 * empty string for the first row of a group, which displays the heading itself.
 */
function getStickyTitle(rows: Row[], row: number): string {
  if (rows[row]?.title !== undefined) return '';
  const titles = rows.slice(0, row).flatMap(({ title }) => title ?? []);
  return titles.at(-1) ?? '';
}

/**
 * Stores in `position` which card of a grid has the focus. When the grid was removed and is rendered
 * again, for example after a reload, the focus returns to this card, at the same place on the screen.
 */
export function useGridPosition(
  rows: Row[],
  keyOf: (id: Id, column: number) => string,
  position: RefObject<GridPosition | undefined> | undefined,
) {
  const latest = useLatest({ rows, position });
  const setStickyTitle = useRef<(title: string) => void>(null);
  const onFocus = useCallback(
    (id: Id) => {
      const { rows, position } = latest.current;
      const cards = listCards(rows);
      const index = cards.findIndex((card) => card.id === id);
      if (position) position.current = { id, index, offset: position.current?.offset ?? 0 };
      setStickyTitle.current?.(getStickyTitle(rows, cards[index]?.row ?? 0));
    },
    [latest],
  );

  const onScroll = useCallback(
    (offset: number) => {
      const { current } = latest.current.position ?? {};
      if (current) current.offset = offset;
    },
    [latest],
  );

  const [restored] = useState(() => {
    // Restore the focus only if no visible control has it. Otherwise, the viewer may have moved it to
    // the menu.
    const hasNoFocus = currentFocusKeyRef.current === FocusKeys.HIDDEN_FORCE_FOCUS;
    if (!hasNoFocus || !position?.current) return undefined;
    const { id, index, offset } = position.current;
    const cards = listCards(rows);
    // If the card was removed, use the one that is at its position now.
    const card = cards.find((card) => card.id === id) ?? cards[Math.min(index, cards.length - 1)];
    return card && { ...card, offset };
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the grid mounts
  useLayoutEffect(() => {
    if (restored) setFocus(keyOf(restored.id, restored.column));
    else onScroll(0);
  }, []);
  return { onFocus, onScroll, setStickyTitle, restored };
}
