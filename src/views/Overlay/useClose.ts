import { useEffect, useEffectEvent, useRef } from 'react';
import { setFocus } from '../../focus/registry';
import { handleBackButton, type Screen } from '../../foundation/backKey';
import { absorbBackKey } from '../../platform/remote';
import { useOverlay } from './OverlayContext';

export interface OverlayPayload {
  /** The screen below, which must not go while the overlay is open. */
  navigation?: Screen;
  /** Where the focus goes afterwards, in place of where it was. */
  focusKeyOnClose?: string;
}

/** Closes the overlay, on the back key too, and gives the focus back. */
export function useClose({ navigation, focusKeyOnClose }: OverlayPayload): () => void {
  const { closeOverlay, isOverlayClosing } = useOverlay();
  const isShown = useRef(false);
  const close = () => {
    // Work that ends late must not close what has come since.
    if (!isShown.current) return;
    const focusKey = closeOverlay();
    // Not before the overlay is gone: one of its own controls may have the same key.
    queueMicrotask(() => setFocus(focusKeyOnClose ?? focusKey));
  };
  const closeOnBack = useEffectEvent(() => {
    // What was begun ends by itself.
    if (isOverlayClosing) return true;
    absorbBackKey();
    close();
    return true;
  });
  useEffect(() => {
    isShown.current = true;
    const release = handleBackButton(navigation, () => closeOnBack());
    return () => {
      isShown.current = false;
      release();
    };
  }, [navigation]);
  return close;
}
