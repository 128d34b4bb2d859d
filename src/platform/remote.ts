import { connectFocus, focusedElement, moveFocus, nextFocus } from './focusEngine';
import type { Direction } from './focusGeometry';
import { ignoresBackKey, ignoresPress } from './guardedControls';
import { recordKeyPress } from './idleTasks';
import { createListeners } from './listeners';
import { connectPointer } from './pointer';
import { requestKeys } from './tizen';

/** 0 when a key is pressed, 1 when it is released. */
export type KeyAction = 0 | 1;

export interface RemoteEvent {
  eventType: string;
  eventKeyAction: KeyAction;
  /** Whether the event is repeated because the key is held. */
  isRepeat?: boolean;
}

/** The keys of the remote, by the key names that browsers report. */
const remoteKeys: Record<string, string> = {
  ArrowUp: 'up',
  ArrowDown: 'down',
  ArrowLeft: 'left',
  ArrowRight: 'right',
  Enter: 'select',
  Escape: 'back',
  Backspace: 'back',
  GoBack: 'back',
  BrowserBack: 'back',
  MediaPlayPause: 'playPause',
  MediaPlay: 'play',
  MediaPause: 'pause',
  MediaStop: 'stop',
  MediaRewind: 'rewind',
  MediaFastForward: 'fastForward',
  MediaTrackNext: 'next',
  MediaTrackPrevious: 'previous',
  ContextMenu: 'menu',
  Info: 'info',
};

/** The keys of the remote, by the codes that the device reports for keys without a name. */
let keysByCode = new Map<number | undefined, string>();

/**
 * Returns the name of the remote's key that caused a keyboard event, or undefined for all other keys.
 */
export const keyOf = ({ key, keyCode }: KeyboardEvent) =>
  remoteKeys[key] ?? keysByCode.get(keyCode);

const directions = new Set<string>(['up', 'down', 'left', 'right'] satisfies Direction[]);
const isDirection = (key: string): key is Direction => directions.has(key);

const events = createListeners<RemoteEvent>();

/**
 * Adds a listener for all keys of the remote except for the back key. It is called when a key is
 * pressed, before the focus moves, and when the key is released. It isn't called while a dialog
 * receives all keys.
 */
export const onRemoteEvent = events.add;

/** Maximum time between the two presses of a double press. */
const DOUBLE_PRESS_MS = 250;

type BackListener = () => boolean;
const backListeners: BackListener[] = [];
let lastBackListener: BackListener | undefined;

/**
 * Adds a listener for the back key. The latest listener is called first. If a listener returns true,
 * the key is handled, and the others aren't called.
 */
export function onBackKey(listener: BackListener): () => void {
  const ownListener = () => listener();
  backListeners.push(ownListener);
  return () => {
    backListeners.splice(backListeners.indexOf(ownListener), 1);
  };
}

/** Sets the listener for the back key that is called when no other one has handled the key. */
export function onUnclaimedBackKey(listener: BackListener): () => void {
  lastBackListener = listener;
  return () => {
    if (lastBackListener === listener) lastBackListener = undefined;
  };
}

/**
 * Ignores the back key for a moment. Viewers sometimes press it twice, and the second press would also
 * leave the screen.
 */
export function absorbBackKey() {
  setTimeout(
    onBackKey(() => true),
    DOUBLE_PRESS_MS,
  );
}

function pressBack() {
  const isHandled = [...backListeners].reverse().some((listener) => listener());
  if (!isHandled) lastBackListener?.();
}

/** Handles the keys while a dialog or the on-screen keyboard is open. */
interface KeyHandler {
  onBack(): void;
  /**
   * Returns the control that an arrow key leads to. Without this method, the arrow keys lead to the
   * nearest control.
   */
  onArrow?(direction: Direction, isHeld: boolean): HTMLElement | undefined;
  /**
   * Called when the select key is pressed, and repeatedly while the key is held. If this returns false,
   * the focused control is pressed when the key is released.
   */
  onSelect?(isHeld: boolean): boolean;
}
const keyHandlers: KeyHandler[] = [];

/**
 * Sends all key presses to one handler, such as that of an open dialog, until the returned function is
 * called. In the meantime, other listeners for keys aren't called.
 */
export function captureKeys(keyHandler: KeyHandler): () => void {
  keyHandlers.push(keyHandler);
  return () => {
    keyHandlers.splice(keyHandlers.indexOf(keyHandler), 1);
  };
}

let pressedControl: HTMLElement | undefined;

/**
 * Time for which the select key doesn't press another control after the focused one has disappeared.
 * The viewer may still have meant the old one.
 */
const REACTION_TIME_MS = 500;

/**
 * The control that was just pressed or has just disappeared. Before the time `until`, the select key
 * doesn't press another control: the viewer probably still means this one.
 */
let expectedPress: { control?: HTMLElement; until: number } | undefined;
/**
 * Whether to ignore the select key until it is released, because the viewer probably meant a control
 * that doesn't have the focus any more.
 */
let isSelectIgnored = false;

/**
 * The time of the latest press of each key, including ignored presses and repeated events of a held key.
 * Empty after an arrow key. Guarded controls ignore a press that follows too early.
 */
const lastPressTimes = new Map<string, number>();

const isExpected = (control: HTMLElement | undefined, { timeStamp }: KeyboardEvent) =>
  !expectedPress || expectedPress.control === control || timeStamp > expectedPress.until;

/**
 * Age above which the repeated event of a held key is ignored. The client was busy when the event came,
 * and the viewer may have released the key since.
 */
const MAX_REPEAT_AGE_MS = 60;
const isStale = ({ repeat, timeStamp }: KeyboardEvent) =>
  repeat && performance.now() - timeStamp > MAX_REPEAT_AGE_MS;

function handleKeyDown(event: KeyboardEvent) {
  const key = keyOf(event);
  if (!key) return;
  recordKeyPress();
  event.preventDefault();
  const pause = event.timeStamp - (lastPressTimes.get(key) ?? Number.NEGATIVE_INFINITY);
  if (isDirection(key)) lastPressTimes.clear();
  else lastPressTimes.set(key, event.timeStamp);
  if (isStale(event)) return;
  if (key !== 'select') expectedPress = undefined;

  const keyHandler = keyHandlers.at(-1);
  if (key === 'back') {
    if (event.repeat || ignoresBackKey(focusedElement(), pause)) return;
    if (keyHandler) keyHandler.onBack();
    else pressBack();
    return;
  }
  const findTarget = keyHandler?.onArrow ?? nextFocus;
  // Find the next control before the listeners are called: they may move the focus.
  const target = isDirection(key) ? findTarget(key, event.repeat) : undefined;
  if (key === 'select' && !event.repeat) {
    pressedControl = focusedElement();
    isSelectIgnored = ignoresPress(pressedControl, pause) || !isExpected(pressedControl, event);
  }
  if (key === 'select' && isSelectIgnored) return;
  if (key === 'select' && keyHandler?.onSelect?.(event.repeat)) pressedControl = undefined;
  if (!keyHandler) events.notify({ eventType: key, eventKeyAction: 0, isRepeat: event.repeat });
  if (target) moveFocus(target);
}

function handleKeyUp(event: KeyboardEvent) {
  const key = keyOf(event);
  if (!key || key === 'back') return;
  event.preventDefault();
  if (key === 'select' && isSelectIgnored) {
    isSelectIgnored = false;
    return;
  }
  if (keyHandlers.length === 0) events.notify({ eventType: key, eventKeyAction: 1 });
  if (key !== 'select') return;
  // Press the control only if it also had the focus when the key went down.
  if (pressedControl && pressedControl === focusedElement()) {
    expectedPress = { control: pressedControl, until: event.timeStamp + DOUBLE_PRESS_MS };
    pressedControl.click();
  }
  pressedControl = undefined;
}

/**
 * Connects the remote, the pointer and the focus. `codes` contains the codes of the keys that the
 * device reports without a name.
 */
export function connectRemote(codes: Record<string, number> = {}) {
  keysByCode = new Map(Object.values(remoteKeys).map((key) => [codes[key.toUpperCase()], key]));
  // Treat the buttons that close the on-screen keyboard of Samsung televisions as "select" and "back".
  keysByCode.set(codes.DONE, 'select').set(codes.CANCEL, 'back');
  // Request the digit keys as well, for text fields and PIN dialogs.
  requestKeys((name) => name in remoteKeys || /^\d$/.test(name));
  connectFocus((control) => {
    expectedPress = { control, until: performance.now() + REACTION_TIME_MS };
  });
  connectPointer();
  globalThis.addEventListener('keydown', handleKeyDown);
  globalThis.addEventListener('keyup', handleKeyUp);
}
