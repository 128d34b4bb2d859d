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

/** What lies over the screens, each by its way to close. */
const panels = new Set<() => boolean>();
const releases = createListeners<void>();

/**
 * Gives the back key to the handler, which answers whether it took the press, and keeps the screen
 * that is given where it is. Both end with the returned function.
 */
export function handleBackButton(screen: Screen | undefined, handler: () => boolean): () => void {
  const releaseScreen = screen?.addListener('beforeRemove', (event) => event.preventDefault());
  panels.add(handler);
  // In the browser of a set the press ends here, whatever the handler answers.
  const releaseKey = onBackKey(() => handler() || isWebBased);
  return () => {
    releaseScreen?.();
    releaseKey();
    if (panels.delete(handler)) releases.notify();
  };
}

/**
 * Closes what lies over the screens, as the back key would, and then does what that may have kept from
 * happening. Where nothing is open that is at once, before anything else is drawn.
 */
export function releaseScreens(then: () => void) {
  for (const close of [...panels].reverse()) close();
  if (panels.size === 0) return then();
  const stop = releases.add(() => {
    if (panels.size > 0) return;
    stop();
    then();
  });
}

/** While the component is shown, the back key does nothing. The browser of a set keeps its own. */
export function useDisableBackButton() {
  useEffect(() => (isWebBased ? undefined : onBackKey(() => true)), []);
}
