import { connectFocus, focusedElement, moveFocus, nextFocus } from './focusEngine';
import type { Direction } from './focusGeometry';
import { recordKeyPress } from './idleTasks';
import { createListeners } from './listeners';
import { connectPointer } from './pointer';
import { askForKeys } from './tizen';

/** 0 when a key goes down, 1 when it is let go. */
export type KeyAction = 0 | 1;

export interface RemoteEvent {
  eventType: string;
  eventKeyAction: KeyAction;
  /** The key went down earlier and is still held. */
  isRepeat?: boolean;
}

/** The remote's keys on a keyboard. */
const keys: Record<string, string> = {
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

/** The keys that a set reports by a code alone. */
let coded = new Map<number | undefined, string>();

/** Returns the key of the remote that an event reports by its name or code. */
export const keyOf = ({ key, keyCode }: KeyboardEvent) => keys[key] ?? coded.get(keyCode);

const directions = new Set<string>(['up', 'down', 'left', 'right'] satisfies Direction[]);
const isDirection = (key: string): key is Direction => directions.has(key);

const events = createListeners<RemoteEvent>();

/** Every key but back, pressed and let go, before the focus moves. */
export const onRemoteEvent = events.add;

/** So many milliseconds after a press, the next one belongs to it. */
const DOUBLE = 250;

type BackListener = () => boolean;
const backListeners: BackListener[] = [];
let lastBackListener: BackListener | undefined;

/** The back key. The newest listener is asked first; the first that answers true keeps the key. */
export function onBackKey(listener: BackListener): () => void {
  const own = () => listener();
  backListeners.push(own);
  return () => {
    backListeners.splice(backListeners.indexOf(own), 1);
  };
}

/** The one listener that is asked after all others, whenever they came. */
export function onUnclaimedBackKey(listener: BackListener): () => void {
  lastBackListener = listener;
  return () => {
    if (lastBackListener === listener) lastBackListener = undefined;
  };
}

/** An impatient second press must not leave what lies below, too. */
export function absorbBackKey() {
  setTimeout(
    onBackKey(() => true),
    DOUBLE,
  );
}

function pressBack() {
  const isTaken = [...backListeners].reverse().some((listener) => listener());
  if (!isTaken) lastBackListener?.();
}

/** What a dialog does with the keys that it takes. */
interface Taker {
  onBack(): void;
  /** Where an arrow leads, unless that is simply the next control. */
  onArrow?(direction: Direction, isHeld: boolean): HTMLElement | undefined;
  /** Select went down. Answers whether that was all; otherwise it is a press once it is let go. */
  onSelect?(isHeld: boolean): boolean;
}
const takers: Taker[] = [];

/**
 * Until the returned function is called, the keys only move the focus and press what has it;
 * nobody else hears of them.
 */
export function takeKeys(taker: Taker): () => void {
  takers.push(taker);
  return () => {
    takers.splice(takers.indexOf(taker), 1);
  };
}

let pressed: HTMLElement | undefined;

/** Who sees a control go, and does not press it any more, needs so many milliseconds. */
const SURPRISE = 500;

/** Until then, a press means the control that was there, and not what has come in its place. */
let last: { control?: HTMLElement; until: number } | undefined;
/** The key is down for what is not there any more, and nobody hears of it. */
let isLate = false;

const isMeant = (control: HTMLElement | undefined, { timeStamp }: KeyboardEvent) =>
  !last || last.control === control || timeStamp > last.until;

/** A repeat that waited longer came while the client was busy; the viewer may have let go since. */
const STALE = 60;
const isStale = ({ repeat, timeStamp }: KeyboardEvent) =>
  repeat && performance.now() - timeStamp > STALE;

function handleKeyDown(event: KeyboardEvent) {
  const key = keyOf(event);
  if (!key) return;
  recordKeyPress();
  event.preventDefault();
  if (isStale(event)) return;
  if (key !== 'select') last = undefined;

  const taker = takers.at(-1);
  if (key === 'back') {
    if (event.repeat) return;
    if (taker) taker.onBack();
    else pressBack();
    return;
  }
  // The target follows from the focus as the viewer saw it, whatever the listeners change.
  const lead = taker?.onArrow ?? nextFocus;
  const target = isDirection(key) ? lead(key, event.repeat) : undefined;
  if (key === 'select' && !event.repeat) {
    pressed = focusedElement();
    isLate = !isMeant(pressed, event);
  }
  if (key === 'select' && isLate) return;
  if (key === 'select' && taker?.onSelect?.(event.repeat)) pressed = undefined;
  if (!taker) events.notify({ eventType: key, eventKeyAction: 0, isRepeat: event.repeat });
  if (target) moveFocus(target);
}

function handleKeyUp(event: KeyboardEvent) {
  const key = keyOf(event);
  if (!key || key === 'back') return;
  event.preventDefault();
  if (key === 'select' && isLate) {
    isLate = false;
    return;
  }
  if (takers.length === 0) events.notify({ eventType: key, eventKeyAction: 1 });
  if (key !== 'select') return;
  // A press counts where it began: a control that got the focus meanwhile is not meant.
  if (pressed && pressed === focusedElement()) {
    last = { control: pressed, until: event.timeStamp + DOUBLE };
    pressed.click();
  }
  pressed = undefined;
}

/** Connects the keys, with the codes of those without a name, and the focus that they move. */
export function connectRemote(codes: Record<string, number> = {}) {
  coded = new Map(Object.values(keys).map((key) => [codes[key.toUpperCase()], key]));
  // The buttons that close the on-screen keyboard of a Samsung TV.
  coded.set(codes.DONE, 'select').set(codes.CANCEL, 'back');
  // Digits are requested, too, but do nothing here: text fields and PIN dialogs handle them.
  askForKeys((name) => name in keys || /^\d$/.test(name));
  connectFocus((control) => {
    last = { control, until: performance.now() + SURPRISE };
  });
  connectPointer();
  globalThis.addEventListener('keydown', handleKeyDown);
  globalThis.addEventListener('keyup', handleKeyUp);
}
