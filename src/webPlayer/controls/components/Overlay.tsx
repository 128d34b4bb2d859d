import { type MouseEvent, type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import type { OverlayStates } from '../context/overlayStates';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

interface LiteProps {
  className?: string;
  loaded?: boolean;
  overlayIsActive?: boolean;
  onDoubleClick?: (event: MouseEvent<HTMLDivElement>) => void;
  children?: ReactNode;
}

/** A layer over the video. Its children are visible only while the controls are displayed. */
export const OverlayLite = ({
  className,
  loaded,
  overlayIsActive,
  onDoubleClick,
  children,
}: LiteProps) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: the fullscreen button does the same for a remote
  <div
    className={css('tk-overlay', className, {
      'tk-overlay--hover': overlayIsActive,
      'tk-loading': !loaded,
    })}
    onDoubleClick={onDoubleClick}
  >
    {children}
  </div>
);

interface Props
  extends Omit<OverlayStates, 'keepOverlayActivated'>,
    Pick<LiteProps, 'loaded' | 'overlayIsActive' | 'children'> {
  isFullscreenAllowed?: boolean;
  toggleFullscreen?: () => void;
}

/** Displays the controls when the viewer moves the pointer or touches the screen. */
export function Overlay({
  activateOverlay,
  activateOverlayTimed,
  deactivateOverlay,
  keepOverlayActiveClassname,
  isFullscreenAllowed,
  toggleFullscreen,
  ...props
}: Props) {
  /**
   * Whether the pointer is over an icon, a menu item or an element with `keepOverlayActiveClassname`.
   * The controls then stay visible, because the viewer may be about to click.
   */
  function isOnIconOrMenu(target: EventTarget | null) {
    // Read the attribute, because `className` isn't a string for SVG elements.
    const classes = target instanceof Element && target.getAttribute('class');
    if (!classes || classes.includes('tk-overlay')) return false;
    const isKept = [keepOverlayActiveClassname, 'tk-menu__item'].some((name) =>
      classes.includes(name),
    );
    return isKept || target.matches('svg, path');
  }
  const show = useEffectEvent(({ target }: Event) => {
    if (isOnIconOrMenu(target)) activateOverlay();
    else activateOverlayTimed();
  });
  const restartTimer = useEffectEvent(() => activateOverlayTimed());
  /**
   * Lets the controls hide if the icon or menu item under the pointer has disappeared. The browser
   * sends no `mousemove` event for a pointer that doesn't move.
   */
  const checkRestingPointer = useEffectEvent(({ target }: Event) => {
    if (props.overlayIsActive && !isOnIconOrMenu(target)) activateOverlayTimed();
  });
  const hide = useEffectEvent(() => deactivateOverlay());

  /**
   * Whether the current touch has displayed the controls. This touch must not also press the control
   * that appears under the finger.
   */
  const hasTouchShownControls = useRef(false);
  const handleTouch = useEffectEvent(({ target }: Event) => {
    const isOnSurface = target instanceof Element && target.matches('.tk-overlay');
    hasTouchShownControls.current = isOnSurface && !props.overlayIsActive;
    // Hide the controls after a while, even after a touch on an icon: unlike a pointer, a finger
    // doesn't stay there.
    activateOverlayTimed();
  });

  useEffect(() => {
    const listeners = Object.entries({
      mousemove: (event: Event) => show(event),
      mouseover: (event: Event) => checkRestingPointer(event),
      click: () => restartTimer(),
      touchstart: (event: Event) => handleTouch(event),
      touchend: (event: Event) => hasTouchShownControls.current && event.preventDefault(),
      mouseleave: () => hide(),
    });
    for (const [type, listener] of listeners) document.addEventListener(type, listener);
    return () => {
      for (const [type, listener] of listeners) document.removeEventListener(type, listener);
    };
  }, []);

  const onDoubleClick = ({ target, currentTarget }: MouseEvent) => {
    if (target === currentTarget) toggleFullscreen?.();
  };
  return <OverlayLite {...props} onDoubleClick={isFullscreenAllowed ? onDoubleClick : undefined} />;
}

export function ConnectedOverlay(props: Partial<Props>) {
  const { controls, overlayStates, state } = usePlayerContext();
  const { keepOverlayActivated, ...shown } = overlayStates;
  return (
    <Overlay
      {...shown}
      loaded={state.hasLoaded}
      overlayIsActive={state.isOverlayActive}
      isFullscreenAllowed={state.isFullscreenAllowed}
      toggleFullscreen={controls.toggleFullscreen}
      {...props}
    />
  );
}
