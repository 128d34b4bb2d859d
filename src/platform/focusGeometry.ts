export type Direction = 'up' | 'down' | 'left' | 'right';

export const isSideways = (direction: Direction) => direction === 'left' || direction === 'right';

export type Box = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

interface Span {
  start: number;
  end: number;
}

const gap = (a: Span, b: Span) => Math.max(a.start - b.end, b.start - a.end, 0);
const middle = ({ start, end }: Span) => (start + end) / 2;

/**
 * Returns the position of a box along a direction (`ahead`) and at right angles to it (`across`).
 * Larger values of `ahead` are further in that direction.
 */
function projectBox(direction: Direction, box: Box): { ahead: Span; across: Span } {
  const x = { start: box.left, end: box.right };
  const y = { start: box.top, end: box.bottom };
  const mirror = ({ start, end }: Span) => ({ start: -end, end: -start });
  switch (direction) {
    case 'right':
      return { ahead: x, across: y };
    case 'left':
      return { ahead: mirror(x), across: y };
    case 'down':
      return { ahead: y, across: x };
    case 'up':
      return { ahead: mirror(y), across: x };
  }
}

/**
 * Distance that is added to controls in other rows when the left or right key is pressed, so that any
 * control of the same row is nearer.
 */
export const OTHER_ROW_DISTANCE = 1_000_000;

/**
 * Returns a number for comparing boxes in a direction: the nearest box has the smallest number. Returns
 * undefined if `to` isn't in that direction.
 */
export function distance(direction: Direction, from: Box, to: Box): number | undefined {
  const here = projectBox(direction, from);
  const there = projectBox(direction, to);
  // Whether both ends of the other box are further in the direction of the key. A long box beside the
  // current one is further at one end only.
  const isAhead = there.ahead.start > here.ahead.start && there.ahead.end > here.ahead.end;
  if (!isAhead) return undefined;
  const sideGap = gap(here.across, there.across);
  const forwardGap = there.ahead.start - here.ahead.end;
  const isOutOfRow = isSideways(direction) && sideGap > 0;
  // For the left and right keys, ignore boxes that are further away vertically than horizontally.
  if (isOutOfRow && sideGap > forwardGap) return undefined;
  // If the two boxes overlap, treat the overlap like a gap of the same size.
  const forwardDistance = Math.abs(forwardGap);
  const centre = middle(here.across);
  // Prefer a box that covers the centre of the current one. Otherwise, the up and down keys would skip
  // long programmes in the guide.
  const centreGap = gap({ start: centre, end: centre }, there.across);
  const skew = Math.abs(centre - middle(there.across));
  return (
    forwardDistance * 10 +
    sideGap * 4 +
    centreGap +
    skew / 100 +
    (isOutOfRow ? OTHER_ROW_DISTANCE : 0)
  );
}

const centreOf = ({ left, right, top, bottom }: Box) => [(left + right) / 2, (top + bottom) / 2];

/**
 * Returns the elements without `to`, sorted by their distance from `to`, the nearest first. Elements at
 * the same distance keep their order.
 */
export function sortByDistance(to: Element, elements: Iterable<HTMLElement>): HTMLElement[] {
  const [x = 0, y = 0] = centreOf(to.getBoundingClientRect());
  const others = [...elements].filter((element) => element !== to);
  const distances = others.map((element) => {
    const [otherX = 0, otherY = 0] = centreOf(element.getBoundingClientRect());
    return { element, distance: Math.hypot(otherX - x, otherY - y) };
  });
  // Treat distances that differ by less than half a pixel as equal, since the difference may be a
  // rounding error.
  distances.sort((a, b) => (Math.abs(a.distance - b.distance) < 0.5 ? 0 : a.distance - b.distance));
  return distances.map(({ element }) => element);
}
