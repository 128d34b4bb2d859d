import { useEffect, useEffectEvent, useRef } from 'react';
import { setFocus } from '../../focus/registry';
import { handleBackButton, type Screen } from '../../foundation/backKey';
import { absorbBackKey } from '../../platform/remote';
import { useOverlay } from './OverlayContext';

export interface OverlayPayload {
  /** The screen below the overlay. The navigator can't remove this screen while the overlay is open. */
  navigation?: Screen;
  /**
   * Key of the control that gets the focus when the overlay closes. By default, the focus returns to
   * the control that had it before.
   */
  focusKeyOnClose?: string;
}

/**
 * Returns a function that closes the overlay and returns the focus to the screen below. The back key
 * has the same effect.
 */
export function useClose({ navigation, focusKeyOnClose }: OverlayPayload): () => void {
  const { closeOverlay, isOverlayClosing } = useOverlay();
  const isMounted = useRef(false);
  const close = () => {
    // Do nothing if the overlay was closed already, for example during a request: another overlay may
    // be open now.
    if (!isMounted.current) return;
    const focusKey = closeOverlay();
    // Wait until the overlay has been removed: one of its controls may have the same key as the control
    // that gets the focus.
    queueMicrotask(() => setFocus(focusKeyOnClose ?? focusKey));
  };
  const closeOnBack = useEffectEvent(() => {
    // Ignore the back key while the overlay is finishing its work, such as a payment.
    if (isOverlayClosing) return true;
    absorbBackKey();
    close();
    return true;
  });
  useEffect(() => {
    isMounted.current = true;
    const release = handleBackButton(navigation, () => closeOnBack());
    return () => {
      isMounted.current = false;
      release();
    };
  }, [navigation]);
  return close;
}
