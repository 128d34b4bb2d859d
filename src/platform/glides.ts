import type { Box } from './focusGeometry';

/**
 * Duration of the animation that moves a view. Long enough to be noticed, short enough that nobody
 * waits for it.
 */
export const GLIDE_DURATION_MS = 220;

interface Glide {
  /** Horizontal offset of the view at the end of the animation, in pixels. */
  x: number;
  y: number;
  endTime: number;
}
const glides = new Map<Element, Glide>();

/** Removes ended animations, so that their views can be garbage-collected. */
function removeEndedGlides() {
  for (const [view, { endTime }] of glides) {
    if (endTime < performance.now() || !view.isConnected) glides.delete(view);
  }
}

/**
 * Records the final offset of a view that starts to move. The focus engine needs this offset, because
 * it compares the final positions of controls, not those during an animation.
 */
export function recordGlide(view: Element, x: number, y: number) {
  removeEndedGlides();
  glides.set(view, { x, y, endTime: performance.now() + GLIDE_DURATION_MS });
}

/** Returns how far each moving view still is from its final position. */
function measureRemainingMoves() {
  removeEndedGlides();
  return Array.from(glides, ([view, { x, y }]) => {
    const now = new DOMMatrixReadOnly(getComputedStyle(view).transform);
    return { view, x: x - now.m41, y: y - now.m42 };
  });
}

/**
 * Returns a function that measures the position of an element. While an animation moves the element,
 * the function returns its final position.
 */
export function createFinalBoxReader(): (element: Element) => Box {
  const moves = measureRemainingMoves();
  return (element) => {
    let { left, right, top, bottom } = element.getBoundingClientRect();
    for (const { view, x, y } of moves) {
      if (!view.contains(element)) continue;
      left += x;
      right += x;
      top += y;
      bottom += y;
    }
    return { left, right, top, bottom };
  };
}
