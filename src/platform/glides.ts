import type { Box } from './focusGeometry';

/** In milliseconds; long enough to be seen, short enough not to be waited for. */
export const GLIDE_TIME = 220;

interface Glide {
  /** Where the view will rest. */
  x: number;
  y: number;
  isUpOrDown: boolean;
  until: number;
}
const glides = new Map<Element, Glide>();
const heights = new WeakMap<Element, number>();

/** To be told of each view that sets out for another place. */
export function noteGlide(view: Element, x: number, y: number) {
  const isUpOrDown = (heights.get(view) ?? 0) !== y || Boolean(glides.get(view)?.isUpOrDown);
  heights.set(view, y);
  glides.set(view, { x, y, isUpOrDown, until: performance.now() + GLIDE_TIME });
}

/** What each view on its way has still to go. */
function waysAhead(isSideways: boolean) {
  const ways: { view: Element; x: number; y: number }[] = [];
  for (const [view, { x, y, isUpOrDown, until }] of glides) {
    if (until < performance.now() || !view.isConnected) {
      glides.delete(view);
      continue;
    }
    // A row that slides takes all its cards along, so that a step to the side finds the same one.
    // It is the most common step, and where a view is now costs a layout.
    if (isSideways && !isUpOrDown) continue;
    const now = new DOMMatrixReadOnly(getComputedStyle(view).transform);
    ways.push({ view, x: x - now.m41, y: y - now.m42 });
  }
  return ways;
}

/** Gives the boxes of elements as they will be for a step once everything has come to rest. */
export function restingBoxes(isSideways: boolean): (element: Element) => Box {
  const ways = waysAhead(isSideways);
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
