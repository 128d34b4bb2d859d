import { type ComponentType, createContext, type ReactNode, useContext } from 'react';
import { noop } from '../foundation/values';
import type { Direction } from '../platform/focusGeometry';
import { currentFocusKeyRef, visualDebug } from './focusMemory';
import { navigateByDirection, pause, resume, setFocus } from './registry';
import { SpatialNavigationSetup } from './SpatialNavigationSetup';

/** The functions by which components move the focus. */
export interface FocusHandle {
  setFocus(key: string): void;
  navigateByDirection(direction: Direction): void;
  getFocusedKey(): string;
  setLastNavigationDirection(direction: Direction): void;
  getLastNavigationDirection(): Direction | null;
  /**
   * Tells the focus engine that controls have moved on the screen. Has no effect with the client's own
   * focus engine, which doesn't cache the positions of controls.
   */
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

// Create this object only once: a new one would make every component that uses it render again.
const handle: FocusHandle = {
  setFocus,
  navigateByDirection,
  getFocusedKey: () => currentFocusKeyRef.current,
  setLastNavigationDirection(direction) {
    lastDirection = direction;
  },
  getLastNavigationDirection: () => lastDirection,
  // Do nothing: this focus engine doesn't cache the positions of controls.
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
 * Adds the property `focus` to a component. It contains the functions that move the focus.
 * @public Class components need this property, since they can't use hooks.
 */
export const withUseFocus =
  <Props extends WithFocus>(Component: ComponentType<Props>) =>
  (props: Omit<Props, 'focus'> & Partial<WithFocus>) => (
    <FocusContext.Consumer>
      {(focus) => <Component {...({ focus, ...props } as Props)} />}
    </FocusContext.Consumer>
  );
