import type { View } from 'react-native';
import { noop } from '../foundation/values';
import { getActiveSceneId, getActiveSceneName } from '../navigation/navigator';
import {
  elementOf,
  findControlByKey,
  firstOf,
  focusedElement,
  isInDialog,
  isReachable,
  isUsable,
  nextFocus,
  registerGroups,
  takeFocus,
} from '../platform/focusEngine';
import { type Direction, sortByDistance } from '../platform/focusGeometry';
import { FocusKeys, screenKeyOf } from './focusKeys';
import { currentFocusKeyRef, rememberFocus, screenFocusKeys } from './focusMemory';

/** A registered control or group of controls. `setFocus` finds it by its key. */
interface Entry {
  key: string;
  parent?: Group;
}

interface Control extends Entry {
  element: HTMLElement;
}

export interface Group extends Entry {
  members: Set<Control | Group>;
  /** Whether `setFocus` can move the focus into the group by its key. Arrow keys aren't affected. */
  isFocusable: boolean;
  /**
   * Whether the arrow keys keep the focus inside the group. They can still leave the group in the
   * directions of `openSides`.
   */
  isBoundary: boolean;
  openSides: readonly Direction[];
  /**
   * Key of the control or group inside this group that gets the focus first. Later, a group with
   * `isRemembering` prefers the one that had the focus last.
   */
  preferredChild?: string;
  /** Whether the last focused control in the group gets the focus again when the group is focused. */
  isRemembering: boolean;
  /**
   * Keys of the last two focused members, the latest first. If the latest one has been removed, such as
   * a message that was closed, the focus returns to the earlier one.
   */
  lastChildren: readonly string[];
  /**
   * A control or group inside this group that requested the focus too early, for example on a hidden
   * screen. It gets the focus when this group does.
   */
  requester?: Control | Group;
  /** Called when the focus enters or leaves the group. */
  onFocusChange?(hasFocus: boolean): void;
  /** Called when a control in the group gets the focus, with the key of that control. */
  onFocusInside?(key: string): void;
  /**
   * Called when the viewer opens the screen from a menu, even if the screen is already displayed. Only
   * for the group of a screen.
   */
  onReopen?(): void;
}

export const newGroup = (key: string, parent?: Group): Group => ({
  key,
  parent,
  members: new Set(),
  isFocusable: true,
  isBoundary: false,
  openSides: [],
  isRemembering: true,
  lastChildren: [],
});

export const rootGroup: Group = { ...newGroup(FocusKeys.ROOT), isFocusable: false };

let count = 0;
/** Returns a unique key for a control or a group that has none. */
export const createFocusKey = () => `${FocusKeys.AUTO_ASSIGNED_PREFIX}-${++count}`;

/**
 * The registered controls and groups by key. Several can have the same key, such as a screen that was
 * opened twice.
 */
const entries = new Map<string, Set<Control | Group>>();
const controls = new WeakMap<Element, Control>();

/**
 * For each control that was removed while it had the focus: the other controls, sorted by their
 * distance from it.
 */
const controlsByDistance = new WeakMap<Element, HTMLElement[]>();

/** Returns the groups around a control or a group, from the innermost outwards. */
const groupsAround = ({ parent }: Entry): Group[] =>
  parent ? [parent, ...groupsAround(parent)] : [];

function* elementsIn(entry: Control | Group): Generator<HTMLElement> {
  if ('element' in entry) yield entry.element;
  else for (const member of entry.members) yield* elementsIn(member);
}

function register(entry: Control | Group): () => void {
  const { key, parent } = entry;
  const sameKey = entries.get(key) ?? new Set();
  entries.set(key, sameKey.add(entry));
  parent?.members.add(entry);
  return () => {
    sameKey.delete(entry);
    if (sameKey.size === 0) entries.delete(key);
    parent?.members.delete(entry);
  };
}

export function registerGroup(group: Group): () => void {
  // Notify the group if one of its controls already has the focus: controls are registered before the
  // groups around them.
  if (focusedGroups.includes(group)) {
    group.onFocusChange?.(true);
    group.onFocusInside?.(currentFocusKeyRef.current);
  }
  return register(group);
}

export function registerControl(key: string, parent: Group, view: View | null): () => void {
  const element = elementOf(view);
  if (!element) return noop;
  const control: Control = { key, parent, element };
  controls.set(element, control);
  controlsByDistance.delete(element);
  const unregister = register(control);
  // If the control already has the focus, remember its new key.
  if (focusedElement() === element) handleFocus(element);
  if (pendingScreenKey) queueMicrotask(focusPendingScreen);
  return () => {
    unregister();
    // If the focused control is removed, sort the other controls by distance now, while its position
    // can still be measured.
    if (focusedElement() === element) {
      controlsByDistance.set(
        element,
        // Reverse the order, so that the next card is preferred to the previous one if both are equally
        // near.
        sortByDistance(element, [...elementsIn(rootGroup)].reverse()),
      );
    }
  };
}

/**
 * Focuses `target`. If that fails, for example on a hidden screen, `requester` gets the focus as soon
 * as a group around it is focused.
 */
function requestFocus(requester: Control | Group, target: HTMLElement | undefined) {
  if (target) takeFocus(target);
  if (target && focusedElement() === target) return;
  for (const group of groupsAround(requester)) group.requester = requester;
}

export function stealFocus(view: View | null) {
  const element = elementOf(view);
  const control = element && controls.get(element);
  if (control) requestFocus(control, element);
}

/**
 * Returns the first of these controls of a group that passes the test: the one that has requested the
 * focus, the last focused one, the preferred one.
 */
function findPreferred(group: Group, test: typeof isUsable): HTMLElement | undefined {
  const requested = group.requester && findTarget(group.requester, test);
  if (requested) return requested;
  const members = [...group.members];
  for (const key of [...(group.isRemembering ? group.lastChildren : []), group.preferredChild]) {
    const member = members.find((member) => member.key === key);
    const target = member && findTarget(member, test);
    if (target) return target;
  }
  return undefined;
}

/**
 * Returns the control that gets the focus when a control or group is focused: the control itself, or
 * one inside the group. Returns undefined if none can have the focus.
 */
function findTarget(entry: Control | Group, test: typeof isUsable): HTMLElement | undefined {
  if ('element' in entry) return test(entry.element) ? entry.element : undefined;
  return findPreferred(entry, test) ?? firstOf(elementsIn(entry), test);
}

/** Returns the controls and groups that have this key, the newest first. */
const entriesOf = (key: string) => [...(entries.get(key) ?? [])].reverse();

/**
 * Makes a group forget which control had the focus last, because the viewer opens the group again. The
 * focus then starts at its preferred or first control.
 */
export function reopenGroup(key: string) {
  for (const entry of entries.get(key) ?? []) {
    if (!('members' in entry)) continue;
    entry.lastChildren = [];
    entry.onReopen?.();
  }
}

/**
 * Makes the groups around a control remember this control as the last focused one, up to the group of
 * its screen.
 */
export function rememberAsLastFocused(key: string) {
  for (const entry of entriesOf(key)) {
    let child = key;
    for (const group of groupsAround(entry)) {
      group.lastChildren = [child];
      if (group.key.startsWith(FocusKeys.SCREEN_PREFIX)) break;
      child = group.key;
    }
  }
}

/**
 * Moves the focus into a group. If that fails, for example on a hidden screen, the group gets the focus
 * as soon as a larger group around it is focused.
 */
export function focusGroup(group: Group) {
  if (group.isFocusable) requestFocus(group, findTarget(group, isUsable));
}

/** Focus key of the screen that gets the focus as soon as one of its controls can have it. */
let pendingScreenKey: string | undefined;

/** Focuses the screen that is waiting for the focus, if any. Called when controls may have appeared. */
export function focusPendingScreen() {
  for (const screen of (pendingScreenKey && entries.get(pendingScreenKey)) || []) {
    if ('members' in screen) focusGroup(screen);
  }
}

/** The groups around the control that was focused last, the innermost first. */
let focusedGroups: Group[] = [];

/** Returns the key of the control on the current screen that had the focus last. */
const getRememberedKey = () => screenFocusKeys[getActiveSceneId() ?? ''] ?? '';

/**
 * Focuses the last focused control of the current screen, or lets the screen choose a control.
 * `failedKey` is the key that couldn't be focused, so it isn't tried again.
 */
function focusCurrentScreen(failedKey: string) {
  const key = getRememberedKey();
  if (key && key !== failedKey) setFocus(key);
  else setFocus(screenKeyOf(getActiveSceneName() ?? ''));
}

/**
 * Moves the focus to the control or group with this key, or to the current screen if that isn't
 * possible. A screen that is still loading gets the focus later. Does nothing for a group that already
 * contains the focus or isn't focusable.
 */
export function setFocus(key: string) {
  pendingScreenKey = undefined;
  const groupsWithFocus = focusedElement() ? focusedGroups : [];
  for (const entry of entriesOf(key)) {
    if ('members' in entry && (!entry.isFocusable || groupsWithFocus.includes(entry))) return;
    const target = findTarget(entry, isUsable);
    if (target) {
      takeFocus(target);
      return;
    }
  }
  // Search the whole page: some controls, such as those of the player, are in no group.
  const control = findControlByKey(key);
  if (control) takeFocus(control);
  else if (key.startsWith(FocusKeys.SCREEN_PREFIX)) pendingScreenKey = key;
  else focusCurrentScreen(key);
}

let isPaused = false;
export const pause = () => {
  isPaused = true;
};
export const resume = () => {
  isPaused = false;
};

export function navigateByDirection(direction: Direction) {
  const target = isPaused ? undefined : nextFocus(direction);
  if (target) takeFocus(target);
}

/** Remembers the focused control, and notifies the groups that the focus entered or left. */
function handleFocus(element: HTMLElement) {
  const control = controls.get(element);
  if (control) rememberFocus(control.key);
  // A hidden control holds the focus while a screen loads. If the screen was ready before that control
  // got the focus, move the focus to the screen now.
  if (control?.key === FocusKeys.HIDDEN_FORCE_FOCUS) queueMicrotask(focusPendingScreen);
  else if (!isInDialog(element)) pendingScreenKey = undefined;

  const groups = control ? groupsAround(control) : [];
  let child = control?.key ?? '';
  for (const group of groups) {
    group.lastChildren = [...new Set([child, ...group.lastChildren])].slice(0, 2);
    group.requester = undefined;
    child = group.key;
  }
  const before = focusedGroups;
  focusedGroups = groups;
  for (const group of before) if (!groups.includes(group)) group.onFocusChange?.(false);
  for (const group of groups) {
    if (!before.includes(group)) group.onFocusChange?.(true);
    if (control) group.onFocusInside?.(control.key);
  }
}

registerGroups({
  allow(from, to, direction) {
    const [start, end] = [controls.get(from), controls.get(to)];
    const isClosed = ({ isBoundary, openSides }: Group) =>
      isBoundary && !openSides.includes(direction);
    const boundary = start && groupsAround(start).find(isClosed);
    return !boundary || (end !== undefined && groupsAround(end).includes(boundary));
  },

  findSuccessor(lost) {
    const control = controls.get(lost);
    if (!control) return undefined;
    const around = controlsByDistance.get(lost) ?? [];
    const beside = around.find((element) => controls.get(element)?.parent === control.parent);
    if (beside && isReachable(beside)) return beside;
    for (const group of groupsAround(control)) {
      if (!entries.get(group.key)?.has(group)) continue;
      const members = new Set(elementsIn(group));
      const nearest = around.find((element) => members.has(element) && isReachable(element));
      const target = findPreferred(group, isReachable) ?? nearest ?? firstOf(members, isReachable);
      if (target) return target;
      // If the current screen has no controls left, for example while it reloads, focus the first one
      // that appears.
      if (group.key === screenKeyOf(getActiveSceneName() ?? '')) pendingScreenKey = group.key;
    }
    // If no group around the removed control has another usable control, choose one on the current
    // screen: the one that requested the focus, or else the last focused one.
    const currentScreenKey = screenKeyOf(getActiveSceneName() ?? '');
    const [screen] = entriesOf(currentScreenKey);
    // If the current screen isn't mounted, for example because its code is being loaded, focus the
    // screen when it appears.
    if (!screen) pendingScreenKey = currentScreenKey;
    const requester = screen && 'members' in screen ? screen.requester : undefined;
    const [remembered] = entriesOf(getRememberedKey());
    return (
      (requester && findTarget(requester, isReachable)) ??
      (remembered && findTarget(remembered, isReachable))
    );
  },

  onFocus: handleFocus,
});
