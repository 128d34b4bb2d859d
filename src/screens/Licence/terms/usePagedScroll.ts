import { useRef, useState } from 'react';
import { em } from '../../../foundation/theme/metrics';
import type { Glide } from '../../../platform/GlideView';

/** So much of what was read is seen again after a step. */
const OVERLAP = em(2);

/** Moves a text that is higher than its frame by what fits into it. */
export function usePagedScroll() {
  const [frameHeight, setFrameHeight] = useState(0);
  const [textHeight, setTextHeight] = useState(0);
  const [offset, setOffset] = useState(0);
  const glide = useRef<Glide>(null);
  const step = frameHeight - OVERLAP;
  const lowest = Math.max(0, textHeight - frameHeight);

  function moveTo(next: number) {
    setOffset(next);
    glide.current?.moveTo({ y: -Math.min(next, lowest) });
  }
  return {
    glide,
    setFrameHeight,
    setTextHeight,
    isEndInView: textHeight > 0 && frameHeight + offset > textHeight,
    /** How far the frame is down the text, from 0 to 1, and how much of it it shows. */
    progress: lowest && Math.min(offset / lowest, 1),
    share: textHeight && Math.min(frameHeight / textHeight, 1),
    /** The last step goes beyond the text, which is how its end is known to have been seen. */
    forward: () => moveTo(offset + Math.min(step, textHeight - (offset + step))),
    back: () => moveTo(Math.max(0, Math.min(offset, lowest) - step)),
  };
}
