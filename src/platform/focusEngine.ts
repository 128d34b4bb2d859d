/**
 * Moves the focus. The page's focused element is the only truth about where it is. A view takes part
 * by its `data-focus-key` and a `tabindex`; it stops taking part while it is hidden, inert,
 * disabled or behind a dialog.
 */

export type Direction = 'up' | 'down' | 'left' | 'right';

const FOCUSABLE = '[data-focus-key]:not([aria-disabled="true"])';

/** What may have the focus now: the dialog in front, else the whole page. */
const frontLayer = (): Element =>
  [...document.querySelectorAll('dialog:modal')].at(-1) ?? document.body;

export function focusedElement(): HTMLElement | undefined {
  const element = document.activeElement;
  return element instanceof HTMLElement && element.matches(FOCUSABLE) ? element : undefined;
}

const candidates = () => [...frontLayer().querySelectorAll<HTMLElement>(FOCUSABLE)];

const isReachable = (element: HTMLElement) =>
  element.checkVisibility({ visibilityProperty: true }) && !element.closest('[inert]');

interface Span {
  start: number;
  end: number;
}

const gap = (a: Span, b: Span) => Math.max(a.start - b.end, b.start - a.end, 0);
const middle = ({ start, end }: Span) => (start + end) / 2;

/** A rectangle as seen along a direction: how far ahead it lies, and how wide it is across. */
function seenAlong(direction: Direction, box: DOMRect): { ahead: Span; across: Span } {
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

/** How far a step from one box to another is; nothing when the other does not lie ahead. */
function distance(direction: Direction, from: DOMRect, to: DOMRect): number | undefined {
  const here = seenAlong(direction, from);
  const there = seenAlong(direction, to);
  // A tall neighbour that reaches further on both ends stands beside, not ahead.
  const isAhead = there.ahead.start > here.ahead.start && there.ahead.end > here.ahead.end;
  if (!isAhead) return undefined;
  const aside = gap(here.across, there.across);
  const isSideways = direction === 'left' || direction === 'right';
  // A step to the side stays in its row: only what overlaps it counts.
  if (isSideways && aside > 0) return undefined;
  const forward = gap(here.ahead, there.ahead);
  const skew = Math.abs(middle(here.across) - middle(there.across));
  return forward * 10 + aside * 4 + skew;
}

export function nextFocus(direction: Direction): HTMLElement | undefined {
  const all = candidates();
  const current = focusedElement();
  if (!current || !all.includes(current)) return all.find(isReachable);

  const from = current.getBoundingClientRect();
  const ahead = all.flatMap((element) => {
    const steps = distance(direction, from, element.getBoundingClientRect());
    return steps === undefined ? [] : [{ element, steps }];
  });
  ahead.sort((a, b) => a.steps - b.steps);
  // Asked in this order, since the answer costs more than the distance.
  return ahead.find(({ element }) => isReachable(element))?.element;
}

/** What asked for the focus while a dialog stood in front of it. */
let waiting: HTMLElement | undefined;

export function takeFocus(element: HTMLElement) {
  if (frontLayer().contains(element)) element.focus({ preventScroll: true });
  else waiting = element;
}

/** Once a dialog is gone: the screen behind it may have changed meanwhile. */
export function settleFocus() {
  if (waiting?.isConnected) takeFocus(waiting);
  waiting = undefined;
}
