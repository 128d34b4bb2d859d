import type { Box } from './focusGeometry';

/** In milliseconds; long enough to be seen, short enough not to be waited for. */
export const GLIDE_TIME = 220;

interface Glide {
  /** Where the view will rest. */
  x: number;
  y: number;
  until: number;
}
const glides = new Map<Element, Glide>();

/** To be told of each view that sets out for another place. */
export function noteGlide(view: Element, x: number, y: number) {
  glides.set(view, { x, y, until: performance.now() + GLIDE_TIME });
}

/** The box of an element once everything that it lies in has come to rest. */
export function restingBox(element: Element): Box {
  const { left, right, top, bottom } = element.getBoundingClientRect();
  let [aheadX, aheadY] = [0, 0];
  for (const [view, { x, y, until }] of glides) {
    if (until < performance.now()) glides.delete(view);
    else if (view.contains(element)) {
      const now = new DOMMatrixReadOnly(getComputedStyle(view).transform);
      aheadX += x - now.m41;
      aheadY += y - now.m42;
    }
  }
  return {
    left: left + aheadX,
    right: right + aheadX,
    top: top + aheadY,
    bottom: bottom + aheadY,
  };
}
