import { useRef, useState } from 'react';
import { em } from '../../../foundation/theme/metrics';
import type { Glide } from '../../../platform/GlideView';

/** Height of the part of the previous page that stays visible after scrolling to the next page. */
const OVERLAP = em(2);

/** Scrolls a text page by page in a frame that is too small for it. */
export function usePagedScroll() {
  const [frameHeight, setFrameHeight] = useState(0);
  const [textHeight, setTextHeight] = useState(0);
  const [offset, setOffset] = useState(0);
  const glide = useRef<Glide>(null);
  const step = frameHeight - OVERLAP;
  const maxOffset = Math.max(0, textHeight - frameHeight);

  function moveTo(next: number) {
    setOffset(next);
    glide.current?.moveTo({ y: -Math.min(next, maxOffset) });
  }
  return {
    glide,
    setFrameHeight,
    setTextHeight,
    isEndInView: textHeight > 0 && frameHeight + offset > textHeight,
    /** The scroll position, from 0 at the start of the text to 1 at its end. */
    progress: maxOffset && Math.min(offset / maxOffset, 1),
    visibleFraction: textHeight && Math.min(frameHeight / textHeight, 1),
    /**
     * Scrolls to the next page. On the last page, `offset` has to be greater than `maxOffset`, because
     * `isEndInView` depends on it.
     */
    forward: () => moveTo(offset + Math.min(step, textHeight - (offset + step))),
    back: () => moveTo(Math.max(0, Math.min(offset, maxOffset) - step)),
  };
}
