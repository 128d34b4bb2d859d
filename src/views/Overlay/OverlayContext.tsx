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
  // By their payloads: what is open may also go without being closed, with the viewer.
  const shown = useStore(({ overlay }) => overlay.payload, Object.is);
  const [opened, setOpened] = useState<unknown>();
  const [closing, setClosing] = useState<unknown>();
  const isOverlayOpen = shown !== undefined && shown === opened;
  const isOverlayClosing = shown !== undefined && shown === closing;

  const value = useMemo(
    (): OverlayValue => ({
      openOverlay(route, payload = {}, styleOverrides = {}) {
        focusKey.current = currentFocusKeyRef.current;
        TextToSpeech.cancel();
        getStore()?.dispatch(OverlayActions.loadOverlay({ route, payload, styleOverrides }));
        setOpened(payload);
      },
      closeOverlay() {
        TextToSpeech.cancel();
        getStore()?.dispatch(OverlayActions.closeOverlay());
        return focusKey.current;
      },
      startClosingOverlay: (isClosing) =>
        setClosing(isClosing ? getState().overlay.payload : undefined),
      isOverlayClosing,
      isOverlayOpen,
    }),
    [isOverlayClosing, isOverlayOpen],
  );
  return <OverlayContext value={value}>{children}</OverlayContext>;
}
