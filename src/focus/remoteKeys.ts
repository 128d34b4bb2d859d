import { sameNames } from '../foundation/sameNames';
import { onRemoteEvent, type RemoteEvent } from '../platform/remote';

/** The names of what the remote tells. */
export const TVEventKeys = {
  cancel: 'Cancel',
  right: 'ArrowRight',
  left: 'ArrowLeft',
  up: 'ArrowUp',
  down: 'ArrowDown',
  swipeDown: 'SwipeDown',
  swipeUp: 'SwipeUp',
  swipeLeft: 'SwipeLeft',
  swipeRight: 'SwipeRight',
  select: 'Select',
  enter: 'Enter',
  menu: 'Menu',
  focus: 'focus',
  blur: 'blur',
} as const;

export const TVEventActions = { DOWN: 0, UP: 1 } as const;

/** Delivers every key of the remote to one listener, which is given whom it listens for. */
export class TVEventHandler<Component = unknown> {
  private end?: () => void;

  enable(component: Component, callback: (component: Component, event: RemoteEvent) => void) {
    this.disable();
    this.end = onRemoteEvent((event) => callback(component, event));
  }

  disable() {
    this.end?.();
    this.end = undefined;
  }
}

/** Keys of a keyboard, by which the browser of a set reports its remote. */
export const Keys = sameNames('UP', 'DOWN', 'LEFT', 'RIGHT');
export type Key = keyof typeof Keys;

export const TVEventKeyCodes: Record<Key, string> = {
  UP: TVEventKeys.up,
  DOWN: TVEventKeys.down,
  LEFT: TVEventKeys.left,
  RIGHT: TVEventKeys.right,
};

// The remote is read in one place for all sets, so that no keyboard event is anything of its own.
const isNever = (_event?: unknown) => false;
export const getKeyFromEvent = (_event?: unknown): Key | null => null;
export const isKeyBack = isNever;
export const isKeyCancel = isNever;
export const isKeyDone = isNever;
export const isKeyEnter = isNever;
export const isKeyDirection = isNever;
export const isKeyVerticalDirection = isNever;
