import { useEffect, useEffectEvent } from 'react';
import { setFocus } from '../../focus/registry';
import { handleBackButton, type Screen } from '../../foundation/backKey';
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
  const close = () => {
    const focusKey = closeOverlay();
    setFocus(focusKeyOnClose ?? focusKey);
  };
  const closeOnBack = useEffectEvent(() => {
    // What was begun ends by itself.
    if (!isOverlayClosing) close();
    return true;
  });
  useEffect(() => handleBackButton(navigation, () => closeOnBack()), [navigation]);
  return close;
}
