import { useEffect } from 'react';
import { isWebBased } from '../platform/detection';
import { onBackKey } from '../platform/remote';

export interface Screen {
  addListener(
    type: 'beforeRemove',
    listener: (event: { preventDefault(): void }) => void,
  ): () => void;
}

/**
 * Gives the back key to the handler, which answers whether it took the press, and keeps the screen
 * that is given where it is. Both end with the returned function.
 */
export function handleBackButton(screen: Screen | undefined, handler: () => boolean): () => void {
  const releaseScreen = screen?.addListener('beforeRemove', (event) => event.preventDefault());
  // In the browser of a set the press ends here, whatever the handler answers.
  const releaseKey = onBackKey(() => handler() || isWebBased);
  return () => {
    releaseScreen?.();
    releaseKey();
  };
}

/** While the component is shown, the back key does nothing. The browser of a set keeps its own. */
export function useDisableBackButton() {
  useEffect(() => (isWebBased ? undefined : onBackKey(() => true)), []);
}
