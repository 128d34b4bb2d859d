import type { View } from 'react-native';
import { type Direction, distance } from './focusGeometry';
import { restingBox } from './glides';

/**
 * Moves the focus. The page's focused element is the only truth about where it is. Views take part
 * by attributes that `Touchable` and `FocusView` write:
 *
 * - `data-focus-key`: a control. It stops taking part while it is hidden, inert, disabled or covered.
 * - `data-focus-trap="up left"`: an arrow does not lead out of the view on these sides.
 * - `data-focus-guide`: the focus that comes into the view, wherever that is, goes where it was there
 *   before, or else to the first control.
 * - `data-focus-layer`: covers all that is outside, as a dialog does.
 * - `data-focus-spare`: a control that has the focus only while nothing else can; no arrow leads there.
 */

const CONTROL = '[data-focus-key]:not([aria-disabled="true"])';

/** A view as the engine knows it; the toolkit's types know phones and sets alone. */
export const elementOf = (view: View | null | undefined) =>
  (view as unknown as HTMLElement | null) ?? undefined;

/** Sides on which a control names its neighbour itself; one that names itself stays where it is. */
export type Neighbours = Partial<Record<Direction, Element>>;
const neighboursOf = new WeakMap<Element, Neighbours>();

export function setNeighbours(element: Element, neighbours: Neighbours) {
  neighboursOf.set(element, neighbours);
}

/** Where the focus goes that comes into a guide, in place of what had it there before. */
const destinationsOf = new WeakMap<Element, readonly Element[]>();

export function setDestinations(guide: Element, destinations: readonly Element[] | undefined) {
  if (destinations) destinationsOf.set(guide, destinations);
  else destinationsOf.delete(guide);
}

const lastIn = new WeakMap<Element, HTMLElement>();

/** Groups of controls have no views of their own, so whoever keeps them answers for them. */
export interface Groups {
  /** Whether an arrow may lead from one control to another. */
  allow(from: HTMLElement, to: HTMLElement, direction: Direction): boolean;
  /** Where the focus returns when the control that had it is gone. */
  heirOf(lost: HTMLElement): HTMLElement | undefined;
  /** Told after the control itself. */
  onFocus(element: HTMLElement): void;
}
let groups: Groups | undefined;

export function joinGroups(joined: Groups) {
  groups = joined;
}

/** What may have the focus now: the dialog in front, else the layer in front, else the whole page. */
const frontLayer = (): Element =>
  [...document.querySelectorAll('dialog:modal')].at(-1) ??
  [...document.querySelectorAll('[data-focus-layer]')].at(-1) ??
  document.body;

/** Whether a control could have the focus if nothing covered it. */
export const isUsable = (element: HTMLElement) =>
  element.isConnected &&
  element.matches(CONTROL) &&
  element.checkVisibility({ visibilityProperty: true }) &&
  !element.closest('[inert]');

export const isReachable = (element: HTMLElement) =>
  isUsable(element) && frontLayer().contains(element);

/** The control that has the focus, unless something covers it. */
export function focusedElement(): HTMLElement | undefined {
  const element = document.activeElement;
  const isControl = element instanceof HTMLElement && element.matches(CONTROL);
  return isControl && frontLayer().contains(element) ? element : undefined;
}

/** The first one on the page that passes the test. */
export function firstOf(elements: Iterable<HTMLElement>, test: (element: HTMLElement) => boolean) {
  const isBefore = (one: Node, other: Node) =>
    one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING;
  let first: HTMLElement | undefined;
  for (const element of elements) {
    if ((!first || isBefore(element, first)) && test(element)) first = element;
  }
  return first;
}

const controlsIn = (view: Element) => [...view.querySelectorAll<HTMLElement>(CONTROL)];

/** The outermost guide that is entered on the way to a view. */
function guideOnTheWay(target: Element, from: Element): Element | undefined {
  let guide: Element | undefined;
  for (let view: Element | null = target; view && !view.contains(from); view = view.parentElement) {
    if (view.hasAttribute('data-focus-guide')) guide = view;
  }
  return guide;
}

/** Where the focus lands that was sent to a view: guides on the way have the last word. */
function landing(target: HTMLElement, from: HTMLElement): HTMLElement | undefined {
  const guide = guideOnTheWay(target, from);
  if (!guide) return target;
  const wanted = [...(destinationsOf.get(guide) ?? []), lastIn.get(guide)];
  const isHere = (element?: Element): element is HTMLElement =>
    element instanceof HTMLElement && guide.contains(element) && isReachable(element);
  return wanted.find(isHere) ?? firstOf(controlsIn(guide), isReachable);
}

/** Where an arrow leads; nothing when the focus stays. */
export function nextFocus(direction: Direction): HTMLElement | undefined {
  const current = focusedElement();
  if (!current || !isReachable(current)) return firstOf(controlsIn(frontLayer()), isReachable);

  // Views lie in each other: what is inside the nearest trap is inside all the others.
  const room = current.closest(`[data-focus-trap~="${direction}"]`) ?? frontLayer();
  const isOpen = (to: HTMLElement) =>
    room.contains(to) && isReachable(to) && (groups?.allow(current, to, direction) ?? true);

  const named = neighboursOf.get(current)?.[direction];
  if (named instanceof HTMLElement && isReachable(named)) {
    return named !== current && isOpen(named) ? named : undefined;
  }
  const from = restingBox(current);
  const places = room.querySelectorAll<HTMLElement>(
    `${CONTROL}:not([data-focus-spare]), [data-focus-guide]`,
  );
  const ahead = [...places].flatMap((element) => {
    const steps = distance(direction, from, restingBox(element));
    return steps === undefined || element.contains(current) ? [] : [{ element, steps }];
  });
  ahead.sort((a, b) => a.steps - b.steps);
  // One by one, since it costs more to see whether the way is open than how long it is.
  for (const { element } of ahead) {
    const target = landing(element, current);
    if (target && isOpen(target)) return target;
  }
  return undefined;
}

/** What asked for the focus while something stood in front of it. */
let waiting: HTMLElement | undefined;

export function takeFocus(element: HTMLElement) {
  if (frontLayer().contains(element)) {
    waiting = undefined;
    element.focus({ preventScroll: true });
  } else waiting = element;
}

let last: HTMLElement | undefined;

/** Gives the focus to who waits for it, or finds it a place when nothing has it. */
function settle() {
  if (waiting?.isConnected && frontLayer().contains(waiting)) {
    takeFocus(waiting);
    return;
  }
  const current = focusedElement();
  if (current && isReachable(current)) return;
  const heir = (last && groups?.heirOf(last)) ?? firstOf(controlsIn(frontLayer()), isReachable);
  if (heir) takeFocus(heir);
}

let isSettling = false;

/**
 * To be called when a control came or went, or what covered others is gone. The focus is settled
 * once everything else that belongs to the same change has happened.
 */
export function settleFocus() {
  if (isSettling) return;
  isSettling = true;
  queueMicrotask(() => {
    isSettling = false;
    settle();
  });
}

/** Follows the page's focus; called once by the entry, with the remote. */
export function connectFocus() {
  document.addEventListener('focusin', ({ target }) => {
    if (!(target instanceof HTMLElement) || !target.matches(CONTROL)) return;
    last = target;
    for (let view = target.parentElement; view; view = view.parentElement) {
      if (view.hasAttribute('data-focus-guide')) lastIn.set(view, target);
    }
    groups?.onFocus(target);
  });
  // Nothing has it now: its element is gone, hidden or disabled.
  document.addEventListener('focusout', ({ relatedTarget }) => {
    if (!relatedTarget) settleFocus();
  });
}
