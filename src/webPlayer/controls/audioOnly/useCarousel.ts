import { type RefObject, useEffectEvent, useLayoutEffect, useState } from 'react';
import { setFocusRole } from '../../../platform/focusEngine';
import { textDirection } from '../../../platform/textDirection';
import { clamp } from '../../engine/core/tools';

/** Distance by which a press on an arrow button scrolls the row, in pixels. */
const STEP_PX = 100;
/** Space after the last item of the row, in pixels. */
const END_GAP_PX = 8;

const initialScroll = { offset: 0, isAtEnd: false };

/**
 * Provides the scroll position of a row that may be wider than the visible area, and functions that
 * scroll the row.
 */
export function useCarousel(row: RefObject<HTMLElement | null>) {
  /** `offset` is the scroll position in pixels: 0 at the start, negative after scrolling. */
  const [{ offset, isAtEnd }, setScroll] = useState(initialScroll);
  const getVisibleWidth = () => row.current?.parentElement?.clientWidth ?? 0;
  const getHiddenWidth = () => (row.current?.scrollWidth ?? 0) - getVisibleWidth();

  function scrollTo(target: number) {
    const length = getHiddenWidth();
    const minOffset = length > 0 ? -(length + END_GAP_PX) : 0;
    const offset = clamp(target, minOffset, 0);
    setScroll({ offset, isAtEnd: offset === minOffset });
  }

  /** Scrolls to an item that gets the focus, so that the arrow keys of a remote reach all items. */
  const scrollIntoView = useEffectEvent(({ offsetLeft, offsetWidth }: HTMLElement) => {
    const { isRightToLeft } = textDirection;
    const start = isRightToLeft ? getVisibleWidth() - offsetLeft - offsetWidth : offsetLeft;
    const isOutside = start + offset < 0 || start + offsetWidth + offset > getVisibleWidth();
    if (isOutside) scrollTo(clamp(offset, -start, getVisibleWidth() - start - offsetWidth));
  });
  useLayoutEffect(() => {
    if (row.current) setFocusRole(row.current, { onFocus: (element) => scrollIntoView(element) });
  }, [row]);

  const shift = textDirection.isRightToLeft ? -offset : offset;
  return {
    isAtStart: offset === 0,
    isAtEnd,
    style: { transform: `translateX(${shift}px)` },
    isOverflowing: () => getHiddenWidth() > 0,
    scrollForward: () => scrollTo(offset - STEP_PX),
    scrollBack: () => scrollTo(offset + STEP_PX),
    reset: () => setScroll(initialScroll),
  };
}
