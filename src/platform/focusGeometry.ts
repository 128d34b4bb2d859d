export type Direction = 'up' | 'down' | 'left' | 'right';

export const isSideways = (direction: Direction) => direction === 'left' || direction === 'right';

/** A box on the screen, in layout units. */
export type Box = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

interface Span {
  start: number;
  end: number;
}

const gap = (a: Span, b: Span) => Math.max(a.start - b.end, b.start - a.end, 0);
const middle = ({ start, end }: Span) => (start + end) / 2;

/** A box as seen along a direction: how far ahead it lies, and how wide it is across. */
function seenAlong(direction: Direction, box: Box): { ahead: Span; across: Span } {
  const x = { start: box.left, end: box.right };
  const y = { start: box.top, end: box.bottom };
  const back = ({ start, end }: Span) => ({ start: -end, end: -start });
  switch (direction) {
    case 'right':
      return { ahead: x, across: y };
    case 'left':
      return { ahead: back(x), across: y };
    case 'down':
      return { ahead: y, across: x };
    case 'up':
      return { ahead: back(y), across: x };
  }
}

/** What a step to the side costs that leaves its row: any other comes first. */
export const ASIDE = 1_000_000;

/** How far a step from one box to another is; nothing when the other does not lie ahead. */
export function distance(direction: Direction, from: Box, to: Box): number | undefined {
  const here = seenAlong(direction, from);
  const there = seenAlong(direction, to);
  // A tall neighbour that reaches further on both ends stands beside, not ahead.
  const isAhead = there.ahead.start > here.ahead.start && there.ahead.end > here.ahead.end;
  if (!isAhead) return undefined;
  const aside = gap(here.across, there.across);
  const beyond = there.ahead.start - here.ahead.end;
  const isOutOfRow = isSideways(direction) && aside > 0;
  // It must lie more to the side than above or below.
  if (isOutOfRow && aside > beyond) return undefined;
  // The next one begins where this one ends: what begins under it is as far off as what is beyond.
  const forward = Math.abs(beyond);
  const centre = middle(here.across);
  // What lies right ahead counts before what is only centred better: a long programme of the guide.
  const beside = gap({ start: centre, end: centre }, there.across);
  const skew = Math.abs(centre - middle(there.across));
  return forward * 10 + aside * 4 + beside + skew / 100 + (isOutOfRow ? ASIDE : 0);
}

const centreOf = ({ left, right, top, bottom }: Box) => [(left + right) / 2, (top + bottom) / 2];

/** The elements from the one that stands closest to another on; of two that are as close, the first leads. */
export function fromNearest(to: Element, elements: Iterable<HTMLElement>): HTMLElement[] {
  const [x = 0, y = 0] = centreOf(to.getBoundingClientRect());
  const others = [...elements].filter((element) => element !== to);
  const ways = others.map((element) => {
    const [otherX = 0, otherY = 0] = centreOf(element.getBoundingClientRect());
    return { element, way: Math.hypot(otherX - x, otherY - y) };
  });
  // Half a pixel makes no difference.
  ways.sort((a, b) => (Math.abs(a.way - b.way) < 0.5 ? 0 : a.way - b.way));
  return ways.map(({ element }) => element);
}
