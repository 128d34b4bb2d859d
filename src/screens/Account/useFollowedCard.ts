import { useLayoutEffect, useRef } from 'react';
import { FocusKeys } from '../../../focus/focusKeys';
import { currentFocusKeyRef } from '../../../focus/focusMemory';
import { setFocus } from '../../../focus/registry';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import type { ContentItem } from '../../../lib/store/content/model';

const keyOf = ({ id }: ContentItem, index: number) =>
  `${FocusKeys.WATCHLIST_VIDEO_CARD}-${id}-${index % ACCOUNT_PAGE_CARDS_PER_ROW}`;

/**
 * Titles move up when one is taken out. The focus goes along with its title into another row, and
 * from the one that is gone to the next one, which has taken its place.
 */
export function useFollowedTitle(titles: ContentItem[]) {
  const before = useRef(titles);
  useLayoutEffect(() => {
    const place = before.current.map(keyOf).indexOf(currentFocusKeyRef.current);
    const id = before.current[place]?.id;
    before.current = titles;
    if (id === undefined) return;
    const index = titles.findIndex((title) => title.id === id);
    const next = index < 0 ? Math.min(place, titles.length - 1) : index;
    if (titles[next]) setFocus(keyOf(titles[next], next));
  }, [titles]);
}
