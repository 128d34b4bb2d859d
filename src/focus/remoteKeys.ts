import { stringEnum } from '../foundation/stringEnum';
import { onRemoteEvent, type RemoteEvent } from '../platform/remote';

/**
 * Names of the keys and gestures of the remote. The events of `onRemoteEvent` use other names for some
 * keys, such as `up` for "ArrowUp".
 */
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

/** Passes the key events of the remote to one listener, except for those of the back key. */
export class TVEventHandler<Component = unknown> {
  private unsubscribe?: () => void;

  enable(component: Component, callback: (component: Component, event: RemoteEvent) => void) {
    this.disable();
    this.unsubscribe = onRemoteEvent((event) => callback(component, event));
  }

  disable() {
    this.unsubscribe?.();
    this.unsubscribe = undefined;
  }
}

export const Keys = stringEnum('UP', 'DOWN', 'LEFT', 'RIGHT');
export type Key = keyof typeof Keys;

export const TVEventKeyCodes: Record<Key, string> = {
  UP: TVEventKeys.up,
  DOWN: TVEventKeys.down,
  LEFT: TVEventKeys.left,
  RIGHT: TVEventKeys.right,
};

// The checks of keyboard events below always return false, because `platform/remote` handles the keys
// of all devices.
const isNever = (_event?: unknown) => false;
export const getKeyFromEvent = (_event?: unknown): Key | null => null;
export const isKeyBack = isNever;
export const isKeyCancel = isNever;
export const isKeyDone = isNever;
export const isKeyEnter = isNever;
export const isKeyDirection = isNever;
export const isKeyVerticalDirection = isNever;
