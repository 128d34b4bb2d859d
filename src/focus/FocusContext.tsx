import { type ComponentType, createContext, type ReactNode, useContext } from 'react';
import { noop } from '../foundation/values';
import type { Direction } from '../platform/focusGeometry';
import { currentFocusKeyRef, visualDebug } from './focusMemory';
import { navigateByDirection, pause, resume, setFocus } from './registry';
import { SpatialNavigationSetup } from './SpatialNavigationSetup';

/** How components send the focus elsewhere. */
export interface FocusHandle {
  setFocus(key: string): void;
  navigateByDirection(direction: Direction): void;
  getFocusedKey(): string;
  setLastNavigationDirection(direction: Direction): void;
  getLastNavigationDirection(): Direction | null;
  /** To be called when controls have moved. */
  refreshSpatialLayout(): void;
  pause(): void;
  resume(): void;
  visualDebug: boolean;
}

const FocusContext = createContext<FocusHandle>({
  setFocus: noop,
  navigateByDirection: noop,
  getFocusedKey: () => '',
  setLastNavigationDirection: noop,
  getLastNavigationDirection: () => null,
  refreshSpatialLayout: noop,
  pause: noop,
  resume: noop,
  visualDebug,
});

let lastDirection: Direction | null = null;

// One for the whole run: a new one would draw every component that uses it again.
const handle: FocusHandle = {
  setFocus,
  navigateByDirection,
  getFocusedKey: () => currentFocusKeyRef.current,
  setLastNavigationDirection(direction) {
    lastDirection = direction;
  },
  getLastNavigationDirection: () => lastDirection,
  // Every move looks where the controls are, so there is nothing to measure in advance.
  refreshSpatialLayout: noop,
  pause,
  resume,
  visualDebug,
};

export const useFocus = () => useContext(FocusContext);

export function FocusContextWrapper({ children }: { children?: ReactNode }) {
  return (
    <FocusContext value={handle}>
      <SpatialNavigationSetup {...handle} />
      {children}
    </FocusContext>
  );
}

interface WithFocus {
  focus: FocusHandle;
}

/**
 * Gives a component the handle as its property `focus`, unless the caller gives it another.
 * @public For screens that are classes, which have no hooks.
 */
export const withUseFocus =
  <Props extends WithFocus>(Component: ComponentType<Props>) =>
  (props: Omit<Props, 'focus'> & Partial<WithFocus>) => (
    <FocusContext.Consumer>
      {(focus) => <Component {...({ focus, ...props } as Props)} />}
    </FocusContext.Consumer>
  );
