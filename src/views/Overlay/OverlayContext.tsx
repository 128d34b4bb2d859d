import { createContext, type ReactNode, useContext, useMemo, useRef, useState } from 'react';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { TextToSpeech } from '../../focus/textToSpeech';
import { noop } from '../../foundation/values';
import { getState, getStore } from '../../lib/store/core/holder';
import type { OverlayRoute } from '../../lib/store/overlay/overlays';
import { OverlayActions } from '../../lib/store/overlay/slice';
import { useStore } from '../../lib/store/useStore';

interface OverlayValue {
  openOverlay(route: OverlayRoute, payload?: object, styleOverrides?: object): void;
  /**
   * Closes the overlay. Returns the key of the control that had the focus when `openOverlay` was
   * called.
   */
  closeOverlay(): string;
  /**
   * Sets whether the overlay is finishing its work, for example a payment. While it is, the back key
   * doesn't close the overlay.
   */
  startClosingOverlay(isClosing: boolean): void;
  isOverlayClosing: boolean;
  /**
   * Whether an overlay that was opened with `openOverlay` is still open. The function `isOverlayOpen()`
   * also includes other overlays, such as the offline message.
   */
  isOverlayOpen: boolean;
}

const OverlayContext = createContext<OverlayValue>({
  openOverlay: noop,
  closeOverlay: () => '',
  startClosingOverlay: noop,
  isOverlayClosing: false,
  isOverlayOpen: false,
});

/** Returns functions that open and close overlays. A new overlay replaces the open one. */
export const useOverlay = () => useContext(OverlayContext);

export function OverlayContextWrapper({ children }: { children: ReactNode }) {
  const focusKey = useRef('');
  // The payload identifies the open overlay. Read it from the store, because overlays can also be
  // opened and closed without `useOverlay`.
  const currentPayload = useStore(({ overlay }) => overlay.payload, Object.is);
  const [openedPayload, setOpenedPayload] = useState<unknown>();
  const [closingPayload, setClosingPayload] = useState<unknown>();
  const isOverlayOpen = currentPayload !== undefined && currentPayload === openedPayload;
  const isOverlayClosing = currentPayload !== undefined && currentPayload === closingPayload;

  const value = useMemo(
    (): OverlayValue => ({
      openOverlay(route, payload = {}, styleOverrides = {}) {
        focusKey.current = currentFocusKeyRef.current;
        TextToSpeech.cancel();
        getStore()?.dispatch(OverlayActions.loadOverlay({ route, payload, styleOverrides }));
        setOpenedPayload(payload);
      },
      closeOverlay() {
        TextToSpeech.cancel();
        getStore()?.dispatch(OverlayActions.closeOverlay());
        return focusKey.current;
      },
      startClosingOverlay: (isClosing) =>
        setClosingPayload(isClosing ? getState().overlay.payload : undefined),
      isOverlayClosing,
      isOverlayOpen,
    }),
    [isOverlayClosing, isOverlayOpen],
  );
  return <OverlayContext value={value}>{children}</OverlayContext>;
}
