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

/** Views that have arrived would be kept with their whole screen. */
function forgetEnded() {
  for (const [view, { until }] of glides) {
    if (until < performance.now() || !view.isConnected) glides.delete(view);
  }
}

/** To be told of each view that sets out for another place. */
export function noteGlide(view: Element, x: number, y: number) {
  forgetEnded();
  glides.set(view, { x, y, until: performance.now() + GLIDE_TIME });
}

/** What each view on its way has still to go. */
function waysAhead() {
  forgetEnded();
  return Array.from(glides, ([view, { x, y }]) => {
    const now = new DOMMatrixReadOnly(getComputedStyle(view).transform);
    return { view, x: x - now.m41, y: y - now.m42 };
  });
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
