import type { View } from 'react-native';
import { noop } from '../foundation/values';
import { getActiveSceneId, getActiveSceneName } from '../navigation/navigator';
import {
  controlWith,
  elementOf,
  firstOf,
  focusedElement,
  isInDialog,
  isReachable,
  isUsable,
  joinGroups,
  nextFocus,
  takeFocus,
} from '../platform/focusEngine';
import { type Direction, fromNearest } from '../platform/focusGeometry';
import { FocusKeys, screenKeyOf } from './focusKeys';
import { currentFocusKeyRef, rememberFocus, screenFocusKeys } from './focusMemory';

/**
 * Which control has which key, and which groups hold it. Where the focus is, the set knows;
 * this finds the control for a key, and tells the groups when the focus comes and goes.
 */

interface Entry {
  key: string;
  parent?: Group;
}

interface Control extends Entry {
  element: HTMLElement;
}

export interface Group extends Entry {
  members: Set<Control | Group>;
  /** Whether the focus can be sent to it. */
  isFocusable: boolean;
  /** No arrow leads out of it, except towards its open sides. */
  isBoundary: boolean;
  openSides: readonly Direction[];
  /** Which member gets the focus that is sent to the group, unless one had it before. */
  preferredChild?: string;
  /** Whether the focus goes back to the member that had it last. */
  isRemembering: boolean;
  /** The member that had it last and the one before, for when a message has come and gone. */
  lastChildren: readonly string[];
  /** Asked for the focus in vain, since the screen was hidden; it comes first when the group is entered. */
  caller?: Control | Group;
  /** Told when the focus comes into the group and when it leaves. */
  onFocusChange?(hasFocus: boolean): void;
  /** Told of each control inside that gets the focus. */
  onFocusInside?(key: string): void;
  /** Told when the viewer opens it anew, though it is there. */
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
/** A key for a control or a group that was not given one. */
export const assignedKey = () => `${FocusKeys.AUTO_ASSIGNED_PREFIX}-${++count}`;

/** Two can have one key for a while, such as a screen and the next visit of it. */
const entries = new Map<string, Set<Control | Group>>();
const controls = new WeakMap<Element, Control>();

/** Controls that were taken away while they had the focus, and all others, the nearest first. */
const othersAround = new WeakMap<Element, HTMLElement[]>();

/** From the innermost outwards. */
const groupsAround = ({ parent }: Entry): Group[] =>
  parent ? [parent, ...groupsAround(parent)] : [];

function* elementsIn(entry: Control | Group): Generator<HTMLElement> {
  if ('element' in entry) yield entry.element;
  else for (const member of entry.members) yield* elementsIn(member);
}

function enter(entry: Control | Group): () => void {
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

export function enterGroup(group: Group): () => void {
  // What it holds is there before it, and may have taken the focus already.
  if (focusedGroups.includes(group)) {
    group.onFocusChange?.(true);
    group.onFocusInside?.(currentFocusKeyRef.current);
  }
  return enter(group);
}

export function enterControl(key: string, parent: Group, view: View | null): () => void {
  const element = elementOf(view);
  if (!element) return noop;
  const control: Control = { key, parent, element };
  controls.set(element, control);
  othersAround.delete(element);
  const leave = enter(control);
  // It has had the focus under another key.
  if (focusedElement() === element) follow(element);
  if (awaited) queueMicrotask(arrive);
  return () => {
    leave();
    // The element is still in its place, so those beside it can be found: rather the one that
    // moves up than the one before.
    if (focusedElement() === element) {
      othersAround.set(element, fromNearest(element, [...elementsIn(rootGroup)].reverse()));
    }
  };
}

/** Gives the focus to who asks for it, or as soon as its screen has it. */
function answer(caller: Control | Group, target: HTMLElement | undefined) {
  if (target) takeFocus(target);
  if (target && focusedElement() === target) return;
  for (const group of groupsAround(caller)) group.caller = caller;
}

export function stealFocus(view: View | null) {
  const element = elementOf(view);
  const control = element && controls.get(element);
  if (control) answer(control, element);
}

/** The control in a group that called for the focus, had it before or is to have it first. */
function preferredIn(group: Group, test: typeof isUsable): HTMLElement | undefined {
  const called = group.caller && targetIn(group.caller, test);
  if (called) return called;
  const members = [...group.members];
  for (const key of [...(group.isRemembering ? group.lastChildren : []), group.preferredChild]) {
    const member = members.find((member) => member.key === key);
    const target = member && targetIn(member, test);
    if (target) return target;
  }
  return undefined;
}

/** The control that gets the focus when it is sent to the entry. */
function targetIn(entry: Control | Group, test: typeof isUsable): HTMLElement | undefined {
  if ('element' in entry) return test(entry.element) ? entry.element : undefined;
  return preferredIn(entry, test) ?? firstOf(elementsIn(entry), test);
}

/** Of those with one key, the newest comes first. */
const entriesOf = (key: string) => [...(entries.get(key) ?? [])].reverse();

/** The viewer opens the group anew: the next time it gets the focus from its beginning. */
export function reopenGroup(key: string) {
  for (const entry of entries.get(key) ?? []) {
    if (!('members' in entry)) continue;
    entry.lastChildren = [];
    entry.onReopen?.();
  }
}

/** The next time the groups around a control get the focus, it goes there, though it was never there. */
export function returnTo(key: string) {
  for (const entry of entriesOf(key)) {
    let child = key;
    for (const group of groupsAround(entry)) {
      group.lastChildren = [child];
      if (group.key.startsWith(FocusKeys.SCREEN_PREFIX)) break;
      child = group.key;
    }
  }
}

/** Sends the focus into a group, as soon as it has something to give it to. */
export function focusGroup(group: Group) {
  if (group.isFocusable) answer(group, targetIn(group, isUsable));
}

/** A screen that gets the focus as soon as it has something to give it to. */
let awaited: string | undefined;

/** Gives the focus to the screen that waits for it, now that it may have something to give it to. */
export function arrive() {
  for (const screen of (awaited && entries.get(awaited)) || []) {
    if ('members' in screen) focusGroup(screen);
  }
}

/** The groups around the control that got the focus last. */
let focusedGroups: Group[] = [];

/** Where the viewer was on the screen in front. */
const rememberedKey = () => screenFocusKeys[getActiveSceneId() ?? ''] ?? '';

/** Back to where the viewer was, or else the screen decides. */
function returnToScreen(failed: string) {
  const key = rememberedKey();
  if (key && key !== failed) setFocus(key);
  else setFocus(screenKeyOf(getActiveSceneName() ?? ''));
}

/** Sends the focus to the control or the group with this key. */
export function setFocus(key: string) {
  awaited = undefined;
  const held = focusedElement() ? focusedGroups : [];
  for (const entry of entriesOf(key)) {
    if ('members' in entry && (!entry.isFocusable || held.includes(entry))) return;
    const target = targetIn(entry, isUsable);
    if (target) {
      takeFocus(target);
      return;
    }
  }
  // The player's own controls are in no group.
  const control = controlWith(key);
  if (control) takeFocus(control);
  else if (key.startsWith(FocusKeys.SCREEN_PREFIX)) awaited = key;
  else returnToScreen(key);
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

/** Keeps up with the focus, wherever it went. */
function follow(element: HTMLElement) {
  const control = controls.get(element);
  if (control) rememberFocus(control.key);
  // The screen may have come while a dialog had the focus.
  if (control?.key === FocusKeys.HIDDEN_FORCE_FOCUS) queueMicrotask(arrive);
  else if (!isInDialog(element)) awaited = undefined;

  const groups = control ? groupsAround(control) : [];
  let child = control?.key ?? '';
  for (const group of groups) {
    group.lastChildren = [...new Set([child, ...group.lastChildren])].slice(0, 2);
    group.caller = undefined;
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

joinGroups({
  allow(from, to, direction) {
    const [start, end] = [controls.get(from), controls.get(to)];
    const isClosed = ({ isBoundary, openSides }: Group) =>
      isBoundary && !openSides.includes(direction);
    const boundary = start && groupsAround(start).find(isClosed);
    return !boundary || (end !== undefined && groupsAround(end).includes(boundary));
  },

  heirOf(lost) {
    const control = controls.get(lost);
    if (!control) return undefined;
    const around = othersAround.get(lost) ?? [];
    const beside = around.find((element) => controls.get(element)?.parent === control.parent);
    if (beside && isReachable(beside)) return beside;
    for (const group of groupsAround(control)) {
      if (!entries.get(group.key)?.has(group)) continue;
      const members = new Set(elementsIn(group));
      const nearest = around.find((element) => members.has(element) && isReachable(element));
      const target = preferredIn(group, isReachable) ?? nearest ?? firstOf(members, isReachable);
      if (target) return target;
      // A screen that loads anew gets it back with the first thing that it shows; one that was left
      // does not.
      if (group.key === screenKeyOf(getActiveSceneName() ?? '')) awaited = group.key;
    }
    // The screen is gone with it: the one below has it back where it was, unless something called.
    const inFront = screenKeyOf(getActiveSceneName() ?? '');
    const [screen] = entriesOf(inFront);
    // It is still being loaded, after a try that failed.
    if (!screen) awaited = inFront;
    const caller = screen && 'members' in screen ? screen.caller : undefined;
    const [remembered] = entriesOf(rememberedKey());
    return (
      (caller && targetIn(caller, isReachable)) ?? (remembered && targetIn(remembered, isReachable))
    );
  },

  onFocus: follow,
});
