import type { View } from 'react-native';
import { ASIDE, type Direction, distance, isSideways } from './focusGeometry';
import { createFinalBoxReader } from './glides';
import { textDirection } from './textDirection';

/**
 * Moves the focus. The page's focused element is the only truth about where it is. Views take part
 * by attributes that `Touchable` and `FocusView` write:
 *
 * - `data-focus-key`: a control. It stops taking part while it is hidden, inert, disabled or covered.
 * - `data-focus-trap="up left"`: an arrow does not lead out of the view on these sides.
 * - `data-focus-guide`: the focus that comes into the view, wherever that is, goes where it was there
 *   before, or else to the first control.
 * - `data-focus-column`: entries below each other, of which none lies beside another.
 * - `data-focus-spare`: a control that has the focus only while nothing else can; no arrow leads there.
 * - `data-focus-pointed`: a view that isn't a control, but acts when the pointer comes there (`onPoint`).
 * - `data-focus-home="key"`: when a control in the view is gone with the focus, another one there gets it,
 *   the one with the key before all others.
 */

const CONTROL = '[data-focus-key]:not([aria-disabled="true"])';

/** A view as the engine knows it; the toolkit's types know phones and sets alone. */
export const elementOf = (view: View | null | undefined) =>
  (view as unknown as HTMLElement | null) ?? undefined;

/** What a view has to do with the focus, beyond what an attribute can say. */
export interface FocusRole {
  /** Told when the control, or something in the view, gets the focus. */
  onFocus?(element: HTMLElement): void;
  /** Told when the control loses it. */
  onBlur?(): void;
  /** Where the arrows lead from a control; the control itself stands for staying. */
  neighbours?: Partial<Record<Direction, Element>>;
  /** The controls that get the focus which comes into a guide. */
  destinations?: readonly Element[];
  /** Where the viewer was in the view, when arrows lead back there. */
  getReturnTarget?(): HTMLElement | undefined;
  /** Called when the pointer moves onto the view, which isn't a control, or presses it. */
  onPoint?(): void;
  /** The control that the set's keyboard types for; it has the focus as long as the keyboard. */
  typesFor?: HTMLElement;
}
const roles = new WeakMap<Element, FocusRole>();

export const setFocusRole = (view: Element, role: FocusRole) => roles.set(view, role);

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

/** What covers everything outside, in the order in which it came. */
const layers: Element[] = [];

/** Until the returned function is called, nothing outside the layer can have the focus. */
export function coverOthers(layer: Element): () => void {
  layers.push(layer);
  settleFocus();
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    settleFocus();
  };
}

/** The set's own dialogs stand in front of all that the client draws. */
const frontLayer = () =>
  layers.filter((layer) => layer.matches('dialog')).at(-1) ?? layers.at(-1) ?? document.body;

/** What has the focus there gives it back to where it was. */
export const isInDialog = (element: Element) => element.closest('dialog') !== null;

const controlsIn = (view: Element) => [...view.querySelectorAll<HTMLElement>(CONTROL)];

/** Whether a control could have the focus if nothing covered it. */
export const isUsable = (element: HTMLElement) =>
  element.isConnected &&
  element.matches(CONTROL) &&
  element.checkVisibility({ visibilityProperty: true }) &&
  !element.closest('[inert]');

export const isReachable = (element: HTMLElement) =>
  isUsable(element) && frontLayer().contains(element);

/** A control by its key, whether a group holds it or not. */
export const controlWith = (key: string) =>
  controlsIn(document.body).find(
    (control) => control.dataset.focusKey === key && isUsable(control),
  );

/** The control that has the focus, or whose field the viewer types in, unless something covers it. */
export function focusedElement(): HTMLElement | undefined {
  const control = document.activeElement?.closest<HTMLElement>(CONTROL);
  return control && frontLayer().contains(control) ? control : undefined;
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

/** The outermost guide that is entered on the way to a view. */
function guideOnTheWay(target: Element, from: Element): Element | undefined {
  let guide: Element | undefined;
  for (let view: Element | null = target; view && !view.contains(from); view = view.parentElement) {
    if (view.hasAttribute('data-focus-guide')) guide = view;
  }
  return guide;
}

/**
 * The card that a row was left at. The nearest one may be another: not all rows begin in one line, and
 * the viewer would come back one card further each time.
 */
function findReturnTarget(target: Element, from: Element): HTMLElement | undefined {
  for (let view: Element | null = target; view && !view.contains(from); view = view.parentElement) {
    const place = roles.get(view)?.getReturnTarget?.();
    if (place && isUsable(place)) return place;
  }
  return undefined;
}

/** Where the focus lands that was sent to a view: guides on the way have the last word. */
function landing(target: HTMLElement, from: HTMLElement): HTMLElement | undefined {
  const guide = guideOnTheWay(target, from);
  if (!guide) return findReturnTarget(target, from) ?? target;
  const before = lastIn.get(guide) ?? null;
  const wanted = [...(roles.get(guide)?.destinations ?? []), guide.contains(before) && before];
  const isThere = (element: unknown): element is HTMLElement =>
    element instanceof HTMLElement && isUsable(element);
  return wanted.find(isThere) ?? firstOf(controlsIn(guide), isUsable);
}

/** The entry that holds the control, of the list that runs along the arrow. */
const entryAround = (current: Element, direction: Direction) =>
  current.closest(
    isSideways(direction) ? '[data-line][data-in-row]' : '[data-line]:not([data-in-row])',
  ) ?? undefined;

/** The next one, or what keeps its place until it is drawn. */
function entryBeside(entry: Element, direction: Direction): Element | undefined {
  const isForward = direction === (textDirection.isRightToLeft ? 'left' : 'right');
  const beside =
    isForward || direction === 'down' ? entry.nextElementSibling : entry.previousElementSibling;
  return beside?.matches('[data-line], [data-undrawn]') ? beside : undefined;
}

/** Whether an entry of a column is one row of cards, and nothing else. */
function isPlainRow(entry: Element): boolean {
  const cards = entry.querySelectorAll('[data-in-row]');
  const places = entry.querySelectorAll(`${CONTROL}, [data-focus-guide]`);
  const row = cards[0]?.parentElement;
  return cards.length === places.length && row === cards[cards.length - 1]?.parentElement;
}

/** Whether a step to the side may leave its row: not for another one, and not for the menu. */
function isOpenAside(from: Element, to: Element): boolean {
  const screen = from.closest('[data-focus-trap]');
  return (!screen || screen.contains(to)) && !from.closest('[data-focus-column]')?.contains(to);
}

/** The control of a view that is the fewest steps away in a direction. */
function nearestIn(
  view: Element,
  current: HTMLElement,
  direction: Direction,
  isOpen: (element: HTMLElement) => boolean,
): HTMLElement | undefined {
  // To the side, too: the menu stays while a row slides, and would seem nearer than the next card.
  const boxOf = createFinalBoxReader();
  const from = boxOf(current);
  const places = view.querySelectorAll<HTMLElement>(
    `${CONTROL}:not([data-focus-spare]), [data-focus-guide]`,
  );
  const ahead: { element: HTMLElement; steps: number }[] = [];
  for (const element of places) {
    const steps = distance(direction, from, boxOf(element));
    if (steps !== undefined && !element.contains(current)) ahead.push({ element, steps });
  }
  ahead.sort((a, b) => a.steps - b.steps);
  // One by one, since it costs more to see whether the way is open than how long it is.
  for (const { element, steps } of ahead) {
    if (steps >= ASIDE && !isOpenAside(current, element)) continue;
    const target = landing(element, current);
    if (target && isOpen(target)) return target;
  }
  return undefined;
}

/** Where an arrow leads; nothing when the focus stays. */
export function nextFocus(direction: Direction): HTMLElement | undefined {
  const front = frontLayer();
  const current = focusedElement();
  if (!current) return firstOf(controlsIn(front), isUsable);
  // Views lie in each other: what is inside the nearest trap is inside all the others.
  const trap = current.closest(`[data-focus-trap~="${direction}"]`);
  const room = trap && front.contains(trap) ? trap : front;
  const isOpen = (to: HTMLElement) =>
    room.contains(to) && isUsable(to) && (groups?.allow(current, to, direction) ?? true);

  const named = roles.get(current)?.neighbours?.[direction];
  if (named === current) return undefined;
  if (named instanceof HTMLElement && front.contains(named) && isUsable(named)) {
    return isOpen(named) ? named : undefined;
  }
  // Lists know what comes next without a look at everything that is drawn.
  const entry = entryAround(current, direction);
  const beside = entry && entryBeside(entry, direction);
  const [card] = beside?.hasAttribute('data-in-row') ? controlsIn(beside) : [];
  if (card && isOpen(card)) return card;
  // From row to row, too, there is nothing to measure.
  if (entry && beside && !isSideways(direction) && [entry, beside].every(isPlainRow)) {
    const [first] = controlsIn(beside);
    const place = first && findReturnTarget(first, current);
    if (place && isOpen(place)) return place;
  }
  // Who is faster than the list waits for it, and does not end beside it.
  const isAwaited = beside?.hasAttribute('data-undrawn');
  for (const view of [entry, beside, isAwaited ? undefined : room]) {
    const next = view && nearestIn(view, current, direction, isOpen);
    if (next) return next;
  }
  return undefined;
}

/** Whether the pointer is moving the focus right now. */
let isPointing = false;
let isFromPointer = false;

/**
 * Whether the focused control got the focus from the pointer. Lists stay in place as long as this is true.
 * Otherwise they would slide the next control below the pointer, which would focus that one, and so on.
 */
export const isFocusFromPointer = () => isFromPointer;

/** Who hears of a control's focus once the step to it is done. */
let untold: (() => void)[] | undefined;

/**
 * Gives a control the focus. Others hear of it afterwards: what they change meanwhile, the browser
 * would lay out at once, and once more for the frame.
 */
export function moveFocus(element: HTMLElement) {
  const tellings: (() => void)[] = [];
  // Lists stay in place, too, when a control takes the focus that it has already.
  if (element !== document.activeElement) isFromPointer = isPointing;
  untold = tellings;
  element.focus({ preventScroll: true });
  untold = undefined;
  for (const tell of tellings) tell();
}

/** What asked for the focus while something stood in front of it, the latest last. */
let waiting: HTMLElement[] = [];

export function takeFocus(element: HTMLElement) {
  if (frontLayer().contains(element)) {
    waiting = [];
    moveFocus(element);
  } else waiting.push(element);
}

/**
 * Whether a dialog or panel keeps the pointer from an element. The on-screen keyboard and the controls of a
 * player lie in front of the others as well, but only for the arrows.
 */
export function isCovered(element: Element): boolean {
  const front = frontLayer();
  const isModal = front.matches('[aria-modal="true"]') && !roles.get(front)?.typesFor;
  return isModal && !front.contains(element);
}

/** Moves the focus to the control that the pointer moved to or pressed, given an element of that control. */
export function focusPointed(element: Element) {
  const view = element.closest<HTMLElement>(`${CONTROL}, [data-focus-pointed]`);
  if (!view || view === focusedElement() || isCovered(view)) return;
  isPointing = true;
  try {
    if (view.matches(CONTROL)) moveFocus(view);
    else roles.get(view)?.onPoint?.();
  } finally {
    isPointing = false;
  }
}

let last: HTMLElement | undefined;
/** Known from the time when it had the focus, since what is gone lies in no view. */
let homeOfLast: HTMLElement | null = null;
let tellLoss = (_lost?: HTMLElement) => {};

function heirAtHome() {
  const controls = homeOfLast ? controlsIn(homeOfLast).filter(isReachable) : [];
  const key = homeOfLast?.dataset.focusHome;
  // The control that lost the focus may still be there, for example if it was hidden for a moment.
  return (
    controls.find((control) => control === last) ??
    controls.find(({ dataset }) => dataset.focusKey === key) ??
    controls[0]
  );
}

/** Gives the focus to who waits for it, or finds it a place when nothing has it. */
function settle() {
  const front = frontLayer();
  // Its screen, or the menu that it lies in, may have been left meanwhile.
  const next = waiting.filter((one) => front.contains(one) && isUsable(one)).at(-1);
  waiting = waiting.filter((one) => !front.contains(one));
  if (next) {
    takeFocus(next);
    return;
  }
  // Whether it is seen would cost a layout, and the browser takes the focus from what is hidden.
  if (focusedElement()) return;
  const atHome = heirAtHome();
  if (atHome && atHome !== last) tellLoss(last);
  const heir =
    atHome ?? (last && groups?.heirOf(last)) ?? firstOf(controlsIn(frontLayer()), isReachable);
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

/** For others, who is on the set's keyboard is still in its field. */
function placeOf(target: EventTarget | null): Element | null {
  if (!(target instanceof Element)) return null;
  const dialog = target.closest('dialog');
  return (dialog && roles.get(dialog)?.typesFor) ?? target;
}

function follow(event: FocusEvent, tell: (element: HTMLElement) => void) {
  const control = placeOf(event.target)?.closest<HTMLElement>('[data-focus-key]');
  // Between a control and its field nothing changes for others.
  if (!control || control.contains(placeOf(event.relatedTarget))) return;
  // The toolkit would ask every component around the control, at each step of the focus.
  event.stopPropagation();
  tell(control);
}

/**
 * Follows the page's focus; called once by the entry, with the remote, which is told when another
 * control in a home has it in place of one that is gone.
 */
export function connectFocus(onLoss: typeof tellLoss) {
  tellLoss = onLoss;
  const follower = (tell: (element: HTMLElement) => void) => (event: FocusEvent) =>
    follow(event, tell);
  const tellFocus = (element: HTMLElement) => {
    last = element;
    homeOfLast = element.closest<HTMLElement>('[data-focus-home]');
    for (let view: Element | null = element; view; view = view.parentElement) {
      roles.get(view)?.onFocus?.(element);
      if (view.hasAttribute('data-focus-guide')) lastIn.set(view, element);
    }
    groups?.onFocus(element);
  };
  const onFocus = follower((element) => {
    if (untold) {
      untold.push(() => tellFocus(element));
      return;
    }
    // When its window becomes active again, the browser focuses the same control once more.
    if (element !== last) isFromPointer = false;
    tellFocus(element);
  });
  // At once: who moves the focus on now has the last word.
  const onBlur = follower((element) => roles.get(element)?.onBlur?.());
  document.addEventListener('focusin', onFocus, true);
  document.addEventListener(
    'focusout',
    (event) => {
      onBlur(event);
      // Nothing has it now: its element is gone, hidden or disabled.
      if (!event.relatedTarget) settleFocus();
    },
    true,
  );
}
