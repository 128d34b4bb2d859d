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

/** What each view on its way has still to go. */
function waysAhead() {
  const ways: { view: Element; x: number; y: number }[] = [];
  for (const [view, { x, y, until }] of glides) {
    if (until < performance.now() || !view.isConnected) {
      glides.delete(view);
      continue;
    }
    const now = new DOMMatrixReadOnly(getComputedStyle(view).transform);
    ways.push({ view, x: x - now.m41, y: y - now.m42 });
  }
  return ways;
}

/** Gives the boxes of elements as they will be once everything has come to rest. */
export function restingBoxes(): (element: Element) => Box {
  const ways = waysAhead();
  return (element) => {
    let { left, right, top, bottom } = element.getBoundingClientRect();
    for (const { view, x, y } of ways) {
      if (!view.contains(element)) continue;
      left += x;
      right += x;
      top += y;
      bottom += y;
    }
    return { left, right, top, bottom };
  };
}
