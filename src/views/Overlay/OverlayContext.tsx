import { createContext, type ReactNode, useContext, useMemo, useRef, useState } from 'react';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { TextToSpeech } from '../../focus/textToSpeech';
import { noop } from '../../foundation/values';
import { getStore } from '../../lib/store/core/holder';
import type { OverlayRoute } from '../../lib/store/overlay/overlays';
import { OverlayActions } from '../../lib/store/overlay/slice';

interface OverlayValue {
  openOverlay(route: OverlayRoute, payload?: object, styleOverrides?: object): void;
  /** Gives the key that had the focus when the overlay was opened. */
  closeOverlay(): string;
  /** Says that the overlay has only to end its work. */
  startClosingOverlay(isClosing: boolean): void;
  isOverlayClosing: boolean;
  /** Whether one was opened here; `isOverlayOpen` of the store knows of all. */
  isOverlayOpen: boolean;
}

const OverlayContext = createContext<OverlayValue>({
  openOverlay: noop,
  closeOverlay: () => '',
  startClosingOverlay: noop,
  isOverlayClosing: false,
  isOverlayOpen: false,
});

/** Opens and closes what lies over the screens, one at a time. */
export const useOverlay = () => useContext(OverlayContext);

export function OverlayContextWrapper({ children }: { children: ReactNode }) {
  const focusKey = useRef('');
  const [isOverlayOpen, setIsOpen] = useState(false);
  const [isOverlayClosing, startClosingOverlay] = useState(false);

  const value = useMemo(
    (): OverlayValue => ({
      openOverlay(route, payload = {}, styleOverrides = {}) {
        focusKey.current = currentFocusKeyRef.current;
        TextToSpeech.cancel();
        getStore()?.dispatch(OverlayActions.loadOverlay({ route, payload, styleOverrides }));
        startClosingOverlay(false);
        setIsOpen(true);
      },
      closeOverlay() {
        TextToSpeech.cancel();
        getStore()?.dispatch(OverlayActions.closeOverlay());
        startClosingOverlay(false);
        setIsOpen(false);
        return focusKey.current;
      },
      startClosingOverlay,
      isOverlayClosing,
      isOverlayOpen,
    }),
    [isOverlayClosing, isOverlayOpen],
  );
  return <OverlayContext value={value}>{children}</OverlayContext>;
}
