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

/** What is in it comes and goes with the controls; what is always seen belongs beside it. */
export const OverlayLite = ({
  className,
  loaded,
  overlayIsActive,
  onDoubleClick,
  children,
}: LiteProps) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: a remote has a button for the same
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

/** Shows the controls to whoever moves the pointer or touches the screen. */
export function Overlay({
  activateOverlay,
  activateOverlayTimed,
  deactivateOverlay,
  keepOverlayActiveClassname,
  isFullscreenAllowed,
  toggleFullscreen,
  ...props
}: Props) {
  /** Whoever rests on an icon or in a menu is about to press, or reads. */
  function isResting(target: EventTarget | null) {
    // Of a drawing, `className` is no text.
    const classes = target instanceof Element && target.getAttribute('class');
    if (!classes || classes.includes('tk-overlay')) return false;
    const isKept = [keepOverlayActiveClassname, 'tk-menu__item'].some((name) =>
      classes.includes(name),
    );
    return isKept || target.matches('svg, path');
  }
  const show = useEffectEvent(({ target }: Event) => {
    if (isResting(target)) activateOverlay();
    else activateOverlayTimed();
  });
  const finish = useEffectEvent(() => activateOverlayTimed());
  /** What the pointer rested on may go without its moving. */
  const check = useEffectEvent(({ target }: Event) => {
    if (props.overlayIsActive && !isResting(target)) activateOverlayTimed();
  });
  const hide = useEffectEvent(() => deactivateOverlay());

  /** A touch that shows the controls must not press the one that comes beneath the finger. */
  const isTouchSpent = useRef(false);
  const touch = useEffectEvent(({ target }: Event) => {
    const isOnSurface = target instanceof Element && target.matches('.tk-overlay');
    isTouchSpent.current = isOnSurface && !props.overlayIsActive;
    // A finger rests nowhere.
    activateOverlayTimed();
  });

  useEffect(() => {
    const listeners = Object.entries({
      mousemove: (event: Event) => show(event),
      mouseover: (event: Event) => check(event),
      click: () => finish(),
      touchstart: (event: Event) => touch(event),
      touchend: (event: Event) => isTouchSpent.current && event.preventDefault(),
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
