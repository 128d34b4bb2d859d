import { useEffect } from 'react';
import { isWebBased } from '../platform/detection';
import { createListeners } from '../platform/listeners';
import { onBackKey } from '../platform/remote';

export interface Screen {
  addListener(
    type: 'beforeRemove',
    listener: (event: { preventDefault(): void }) => void,
  ): () => void;
}

/** Functions that close the open overlays, in the order in which the overlays were opened. */
const closeFunctions = new Set<() => boolean>();
const overlayClosings = createListeners<void>();

/**
 * Registers a handler that closes an overlay. It is called when the back key is pressed or
 * `closeOverlays` is called, and returns whether it has handled the press. Until the handler is
 * removed, the navigator can't remove `screen`. Returns a function that removes the handler.
 */
export function handleBackButton(screen: Screen | undefined, handler: () => boolean): () => void {
  const releaseScreen = screen?.addListener('beforeRemove', (event) => event.preventDefault());
  closeFunctions.add(handler);
  // In a device's browser, treat the press as handled even if the handler returns false, so that no
  // other listener is called.
  const releaseKey = onBackKey(() => handler() || isWebBased);
  return () => {
    releaseScreen?.();
    releaseKey();
    if (closeFunctions.delete(handler)) overlayClosings.notify();
  };
}

/**
 * Closes all overlays and then calls `onClosed`. Use this function before navigating, because an open
 * overlay keeps the navigator from removing its screen.
 */
export function closeOverlays(onClosed: () => void) {
  for (const close of [...closeFunctions].reverse()) close();
  if (closeFunctions.size === 0) return onClosed();
  const stop = overlayClosings.add(() => {
    if (closeFunctions.size > 0) return;
    stop();
    onClosed();
  });
}

/** Disables the back key while the component is displayed. Has no effect in a device's browser. */
export function useDisableBackButton() {
  useEffect(() => (isWebBased ? undefined : onBackKey(() => true)), []);
}
