import type { View } from 'react-native';
import { type Direction, distance, isSideways, OTHER_ROW_DISTANCE } from './focusGeometry';
import { createFinalBoxReader } from './glides';
import { textDirection } from './textDirection';

/**
 * The focus engine: moves the focus between controls. The focused element of the page alone determines
 * which control has the focus. Views take part by these attributes:
 *
 * - `data-focus-key`: a control. It is ignored while it is hidden, inert, disabled or covered.
 * - `data-focus-trap="up left"`: the arrow keys can't move the focus out of the view on these sides.
 * - `data-focus-guide`: an arrow key that leads into the view moves the focus to the control that had
 *   it there last, or else to the first one, even if another control is nearer.
 * - `data-focus-column`: a list of entries below each other. Left and right don't lead from one to
 *   another.
 * - `data-focus-spare`: a control for times when no other control can have the focus. Arrow keys skip
 *   it.
 * - `data-focus-pointed`: a view that isn't a control, but acts when the pointer moves there
 *   (`onPoint`).
 * - `data-focus-home="key"`: when a control in the view disappears while it has the focus, another
 *   control of the view gets it, preferably the one with this key.
 */

const CONTROL = '[data-focus-key]:not([aria-disabled="true"])';

/**
 * Returns the DOM element of a view. React Native's types don't know that views are DOM elements here.
 */
export const elementOf = (view: View | null | undefined) =>
  (view as unknown as HTMLElement | null) ?? undefined;

/**
 * Callbacks and rules of a view for the focus engine, in addition to the view's `data-focus-…`
 * attributes.
 */
export interface FocusRole {
  /** Called when the control, or any control in the view, gets the focus. */
  onFocus?(element: HTMLElement): void;
  /**
   * Called when the control itself loses the focus. Unlike `onFocus`, this isn't called for the views
   * around the control.
   */
  onBlur?(): void;
  /**
   * Controls that the arrow keys focus instead of the nearest ones. To prevent an arrow key from moving
   * the focus, set the control itself as its neighbour.
   */
  neighbours?: Partial<Record<Direction, Element>>;
  /**
   * Controls that can get the focus when an arrow key leads into the view. The first one that is
   * visible and enabled gets it.
   */
  destinations?: readonly Element[];
  /**
   * Returns the control in the view that gets the focus when an arrow key leads there, for example the
   * last focused card of a row.
   */
  getReturnTarget?(): HTMLElement | undefined;
  /**
   * Called when the pointer moves onto the view or presses it. Not called for controls, since they get
   * the focus instead.
   */
  onPoint?(): void;
  /**
   * The control whose text is typed on this on-screen keyboard. While the keyboard has the focus, this
   * control counts as focused.
   */
  typesFor?: HTMLElement;
}
const roles = new WeakMap<Element, FocusRole>();

export const setFocusRole = (view: Element, role: FocusRole) => roles.set(view, role);

const lastFocusedIn = new WeakMap<Element, HTMLElement>();

/**
 * The rules of focus groups, as functions that the focus engine calls. The engine can't see the groups
 * itself, since they have no elements of their own on the page.
 */
export interface Groups {
  /** Whether the focus groups allow an arrow key to move the focus from one control to another. */
  allow(from: HTMLElement, to: HTMLElement, direction: Direction): boolean;
  /** Returns the control that gets the focus when the focused one has disappeared. */
  findSuccessor(lost: HTMLElement): HTMLElement | undefined;
  /**
   * Called when a control gets the focus, after `onFocus` of the control and of the views around it.
   */
  onFocus(element: HTMLElement): void;
}
let groups: Groups | undefined;

export function registerGroups(newGroups: Groups) {
  groups = newGroups;
}

/** Views that cover everything outside of them, in the order in which they appeared. */
const layers: Element[] = [];

/**
 * Registers a view that covers everything displayed before it. Until the returned function is called,
 * controls outside this view can't have the focus, except for those in later layers.
 */
export function addLayer(layer: Element): () => void {
  layers.push(layer);
  ensureFocus();
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    ensureFocus();
  };
}

/**
 * Returns the view that covers all others. A `<dialog>` element, such as the on-screen keyboard, is
 * always above the client's own layers.
 */
const getFrontLayer = () =>
  layers.filter((layer) => layer.matches('dialog')).at(-1) ?? layers.at(-1) ?? document.body;

/**
 * Whether an element is in a dialog or on-screen keyboard of the device. When these close, the focus
 * returns to where it was.
 */
export const isInDialog = (element: Element) => element.closest('dialog') !== null;

const controlsIn = (view: Element) => [...view.querySelectorAll<HTMLElement>(CONTROL)];

/** Whether a control is visible and enabled. It can then have the focus, unless a layer covers it. */
export const isUsable = (element: HTMLElement) =>
  element.isConnected &&
  element.matches(CONTROL) &&
  element.checkVisibility({ visibilityProperty: true }) &&
  !element.closest('[inert]');

export const isReachable = (element: HTMLElement) =>
  isUsable(element) && getFrontLayer().contains(element);

/**
 * Searches a view or the whole page for a visible, enabled control with this key, including controls
 * that are in no focus group.
 */
export const findControlByKey = (key: string, view: Element = document.body) =>
  controlsIn(view).find((control) => control.dataset.focusKey === key && isUsable(control));

/**
 * Returns the focused control. While a text field has the focus, this is the control around the field.
 * Returns undefined if a layer covers the control.
 */
export function focusedElement(): HTMLElement | undefined {
  const control = document.activeElement?.closest<HTMLElement>(CONTROL);
  return control && getFrontLayer().contains(control) ? control : undefined;
}

/** Returns the first element in document order that passes the test. */
export function firstOf(elements: Iterable<HTMLElement>, test: (element: HTMLElement) => boolean) {
  const isBefore = (one: Node, other: Node) =>
    one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING;
  let first: HTMLElement | undefined;
  for (const element of elements) {
    if ((!first || isBefore(element, first)) && test(element)) first = element;
  }
  return first;
}

/**
 * Returns the outermost view with `data-focus-guide` that the focus enters on its way to the target.
 */
function findOuterGuide(target: Element, from: Element): Element | undefined {
  let guide: Element | undefined;
  for (let view: Element | null = target; view && !view.contains(from); view = view.parentElement) {
    if (view.hasAttribute('data-focus-guide')) guide = view;
  }
  return guide;
}

/**
 * Returns the control that a view around the target chooses instead of the target, if there is one. For
 * example, a row chooses its last focused card, so that the down and up keys lead back to the same
 * card.
 */
function findReturnTarget(target: Element, from: Element): HTMLElement | undefined {
  for (let view: Element | null = target; view && !view.contains(from); view = view.parentElement) {
    const place = roles.get(view)?.getReturnTarget?.();
    if (place && isUsable(place)) return place;
  }
  return undefined;
}

/**
 * Returns the control that gets the focus when an arrow key leads to `target`. This can be a different
 * control, for example the last focused card of the same row.
 */
function resolveTarget(target: HTMLElement, from: HTMLElement): HTMLElement | undefined {
  const guide = findOuterGuide(target, from);
  if (!guide) return findReturnTarget(target, from) ?? target;
  const before = lastFocusedIn.get(guide) ?? null;
  const wanted = [...(roles.get(guide)?.destinations ?? []), guide.contains(before) && before];
  const isThere = (element: unknown): element is HTMLElement =>
    element instanceof HTMLElement && isUsable(element);
  return wanted.find(isThere) ?? firstOf(controlsIn(guide), isUsable);
}

/**
 * Returns the list entry around a control: for left and right an entry of a row, for up and down an
 * entry of a vertical list.
 */
const findEntry = (current: Element, direction: Direction) =>
  current.closest(
    isSideways(direction) ? '[data-line][data-in-row]' : '[data-line]:not([data-in-row])',
  ) ?? undefined;

/**
 * Returns the next list entry in a direction. If that entry isn't rendered yet, returns the empty space
 * in its place.
 */
function findAdjacentEntry(entry: Element, direction: Direction): Element | undefined {
  const isForward = direction === (textDirection.isRightToLeft ? 'left' : 'right');
  const adjacentEntry =
    isForward || direction === 'down' ? entry.nextElementSibling : entry.previousElementSibling;
  return adjacentEntry?.matches('[data-line], [data-undrawn]') ? adjacentEntry : undefined;
}

/** Whether a list entry consists of a single row of cards, without any other controls. */
function isPlainRow(entry: Element): boolean {
  const cards = entry.querySelectorAll('[data-in-row]');
  const places = entry.querySelectorAll(`${CONTROL}, [data-focus-guide]`);
  const row = cards[0]?.parentElement;
  return cards.length === places.length && row === cards[cards.length - 1]?.parentElement;
}

/**
 * Whether the left or right key may move the focus from a row to a control above or below it. This is
 * allowed only within the same screen, and not to another row of the same list.
 */
function canLeaveRow(from: Element, to: Element): boolean {
  const screen = from.closest('[data-focus-trap]');
  return (!screen || screen.contains(to)) && !from.closest('[data-focus-column]')?.contains(to);
}

/** Returns the nearest control of a view in a direction, among those that `isAllowed` accepts. */
function findNearest(
  view: Element,
  current: HTMLElement,
  direction: Direction,
  isAllowed: (element: HTMLElement) => boolean,
): HTMLElement | undefined {
  // Compare the positions that the controls will have after all animations. While a row still moves,
  // its next card may be further away than the menu.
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
  // Check the nearest controls first and stop at the first one that is allowed, since these checks are
  // slow.
  for (const { element, steps } of ahead) {
    if (steps >= OTHER_ROW_DISTANCE && !canLeaveRow(current, element)) continue;
    const target = resolveTarget(element, current);
    if (target && isAllowed(target)) return target;
  }
  return undefined;
}

/** Returns the control that an arrow key leads to, or undefined if the focus stays. */
export function nextFocus(direction: Direction): HTMLElement | undefined {
  const front = getFrontLayer();
  const current = focusedElement();
  if (!current) return firstOf(controlsIn(front), isUsable);
  // Check only the nearest focus trap: while the focus stays in it, the focus also stays in the larger
  // traps around it.
  const trap = current.closest(`[data-focus-trap~="${direction}"]`);
  const scope = trap && front.contains(trap) ? trap : front;
  const isAllowed = (to: HTMLElement) =>
    scope.contains(to) && isUsable(to) && (groups?.allow(current, to, direction) ?? true);

  const neighbour = roles.get(current)?.neighbours?.[direction];
  if (neighbour === current) return undefined;
  if (neighbour instanceof HTMLElement && front.contains(neighbour) && isUsable(neighbour)) {
    return isAllowed(neighbour) ? neighbour : undefined;
  }
  // Try the next entry of the list first: finding it needs no measurements.
  const entry = findEntry(current, direction);
  const adjacentEntry = entry && findAdjacentEntry(entry, direction);
  const [card] = adjacentEntry?.hasAttribute('data-in-row') ? controlsIn(adjacentEntry) : [];
  if (card && isAllowed(card)) return card;
  // When moving from one row of cards to another, focus the last focused card there. This needs no
  // measurements.
  if (
    entry &&
    adjacentEntry &&
    !isSideways(direction) &&
    [entry, adjacentEntry].every(isPlainRow)
  ) {
    const [first] = controlsIn(adjacentEntry);
    const place = first && findReturnTarget(first, current);
    if (place && isAllowed(place)) return place;
  }
  // If the next list entry isn't rendered yet, don't search the rest of the page: the focus would leave
  // the list.
  const isAwaited = adjacentEntry?.hasAttribute('data-undrawn');
  for (const view of [entry, adjacentEntry, isAwaited ? undefined : scope]) {
    const next = view && findNearest(view, current, direction, isAllowed);
    if (next) return next;
  }
  return undefined;
}

/** Whether the pointer is moving the focus right now. */
let isPointing = false;
let isFromPointer = false;

/**
 * Whether the focused control got the focus from the pointer. As long as this is true, lists don't
 * scroll: the next control would slide below the pointer and get the focus, and so on.
 */
export const isFocusFromPointer = () => isFromPointer;

/**
 * Callbacks that wait until the focus change is complete. Undefined while `moveFocus` isn't running.
 */
let pendingCallbacks: (() => void)[] | undefined;

/**
 * Focuses a control, and notifies the views and groups around it only afterwards. If they changed the
 * page during the focus change, the browser would calculate the layout twice for one frame.
 */
export function moveFocus(element: HTMLElement) {
  const callbacks: (() => void)[] = [];
  // Don't change `isFromPointer` if the control already has the focus. Otherwise, a list would scroll
  // although the pointer has moved the focus there.
  if (element !== document.activeElement) isFromPointer = isPointing;
  pendingCallbacks = callbacks;
  element.focus({ preventScroll: true });
  pendingCallbacks = undefined;
  for (const notify of callbacks) notify();
}

/** Controls that requested the focus while a layer covered them, the latest one last. */
let waitingControls: HTMLElement[] = [];

export function takeFocus(element: HTMLElement) {
  if (getFrontLayer().contains(element)) {
    waitingControls = [];
    moveFocus(element);
  } else waitingControls.push(element);
}

/**
 * Whether a dialog or panel is open above an element, so that the pointer can't use the element. The
 * on-screen keyboard and the controls of a player don't count: they only block the arrow keys.
 */
export function isCovered(element: Element): boolean {
  const front = getFrontLayer();
  const isModal = front.matches('[aria-modal="true"]') && !roles.get(front)?.typesFor;
  return isModal && !front.contains(element);
}

/** Focuses the control that contains this element, which the pointer has moved to or pressed. */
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

let lastFocused: HTMLElement | undefined;
/**
 * The view with `data-focus-home` around the last focused control. It is stored because it can't be
 * found any more once the control is removed.
 */
let lastHome: HTMLElement | null = null;
let notifyLoss = (_lost?: HTMLElement) => {};

function findControlAtHome() {
  const controls = lastHome ? controlsIn(lastHome).filter(isReachable) : [];
  const key = lastHome?.dataset.focusHome;
  // Prefer the last focused control if it is visible again: it may only have been hidden for a moment.
  return (
    controls.find((control) => control === lastFocused) ??
    controls.find(({ dataset }) => dataset.focusKey === key) ??
    controls[0]
  );
}

/**
 * Focuses the control that is waiting for the focus. If there is none and nothing has the focus,
 * focuses another suitable control.
 */
function updateFocus() {
  const front = getFrontLayer();
  // Skip controls that have become unusable since they requested the focus, for example because the
  // viewer has left their screen.
  const next = waitingControls.filter((one) => front.contains(one) && isUsable(one)).at(-1);
  waitingControls = waitingControls.filter((one) => !front.contains(one));
  if (next) {
    takeFocus(next);
    return;
  }
  // Don't check whether the focused control is visible: that would cost a layout, and the browser takes
  // the focus from hidden elements anyway.
  if (focusedElement()) return;
  const controlAtHome = findControlAtHome();
  if (controlAtHome && controlAtHome !== lastFocused) notifyLoss(lastFocused);
  const successor =
    controlAtHome ??
    (lastFocused && groups?.findSuccessor(lastFocused)) ??
    firstOf(controlsIn(getFrontLayer()), isReachable);
  if (successor) takeFocus(successor);
}

let isScheduled = false;

/**
 * Focuses the control that is waiting for the focus. If there is none and no control has the focus,
 * focuses a suitable one. Call this when a control was added or removed, or when a layer was removed.
 * The focus moves only after the running code has finished, since that code may make further changes.
 */
export function ensureFocus() {
  if (isScheduled) return;
  isScheduled = true;
  queueMicrotask(() => {
    isScheduled = false;
    updateFocus();
  });
}

/**
 * For an element of the on-screen keyboard, returns the control whose text is typed. Returns any other
 * element unchanged.
 */
function resolveKeyboard(target: EventTarget | null): Element | null {
  if (!(target instanceof Element)) return null;
  const dialog = target.closest('dialog');
  return (dialog && roles.get(dialog)?.typesFor) ?? target;
}

function handleFocusEvent(event: FocusEvent, notify: (element: HTMLElement) => void) {
  const control = resolveKeyboard(event.target)?.closest<HTMLElement>('[data-focus-key]');
  // Ignore focus changes between a control and its own text field.
  if (!control || control.contains(resolveKeyboard(event.relatedTarget))) return;
  // Stop the event to save time: React would search all surrounding components for focus handlers.
  event.stopPropagation();
  notify(control);
}

/**
 * Starts to observe which control has the focus. `onLoss` is called when the focused control has
 * disappeared and another one in the same `data-focus-home` view gets the focus.
 */
export function connectFocus(onLoss: typeof notifyLoss) {
  notifyLoss = onLoss;
  const createHandler = (notify: (element: HTMLElement) => void) => (event: FocusEvent) =>
    handleFocusEvent(event, notify);
  const notifyFocus = (element: HTMLElement) => {
    lastFocused = element;
    lastHome = element.closest<HTMLElement>('[data-focus-home]');
    for (let view: Element | null = element; view; view = view.parentElement) {
      roles.get(view)?.onFocus?.(element);
      if (view.hasAttribute('data-focus-guide')) lastFocusedIn.set(view, element);
    }
    groups?.onFocus(element);
  };
  const onFocus = createHandler((element) => {
    if (pendingCallbacks) {
      pendingCallbacks.push(() => notifyFocus(element));
      return;
    }
    // Keep `isFromPointer` if the browser only focuses the same control again, as it does when its
    // window becomes active.
    if (element !== lastFocused) isFromPointer = false;
    notifyFocus(element);
  });
  // Call `onBlur` of the old control before `onFocus` of the new one: `onBlur` may move the focus to a
  // third control.
  const onBlur = createHandler((element) => roles.get(element)?.onBlur?.());
  document.addEventListener('focusin', onFocus, true);
  document.addEventListener(
    'focusout',
    (event) => {
      onBlur(event);
      // If the focus went nowhere, find another control: the focused element was removed, hidden or
      // disabled.
      if (!event.relatedTarget) ensureFocus();
    },
    true,
  );
}
