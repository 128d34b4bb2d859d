import { useEffect } from 'react';
import { isWebBased } from '../platform/detection';
import { listenersOf } from '../platform/listeners';
import { onBackKey } from '../platform/remote';

export interface Screen {
  addListener(
    type: 'beforeRemove',
    listener: (event: { preventDefault(): void }) => void,
  ): () => void;
}

/** Those that keep a screen where it is. */
const keepers = new Set<() => boolean>();
const releases = listenersOf<void>();

/**
 * Gives the back key to the handler, which answers whether it took the press, and keeps the screen
 * that is given where it is. Both end with the returned function.
 */
export function handleBackButton(screen: Screen | undefined, handler: () => boolean): () => void {
  const releaseScreen = screen?.addListener('beforeRemove', (event) => event.preventDefault());
  if (screen) keepers.add(handler);
  // In the browser of a set the press ends here, whatever the handler answers.
  const releaseKey = onBackKey(() => handler() || isWebBased);
  return () => {
    releaseScreen?.();
    releaseKey();
    if (keepers.delete(handler)) releases.tell();
  };
}

/**
 * Closes what keeps a screen where it is, as the back key would. Ends when nothing does any more: at
 * once where nothing did, since whoever calls it wants no drawing between.
 */
export function releaseScreens(then: () => void) {
  for (const close of [...keepers].reverse()) close();
  if (keepers.size === 0) return then();
  const stop = releases.add(() => {
    if (keepers.size > 0) return;
    stop();
    then();
  });
}

/** While the component is shown, the back key does nothing. The browser of a set keeps its own. */
export function useDisableBackButton() {
  useEffect(() => (isWebBased ? undefined : onBackKey(() => true)), []);
}
