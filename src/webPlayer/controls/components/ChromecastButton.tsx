/*
 * Renders a button that starts casting to a Chromecast, or hands this step to the page. The
 * connected variant takes visibility, cast state and `startCasting` from the player context, and
 * props of the page replace them.
 */
import type { ReactNode } from 'react';
import type { CastState } from '../../engine/core/constants';
import { usePlayerContext } from '../context/PlayerContext';
import { ChromecastIcon } from '../icons/choosers';
import { Pressable } from './Pressable';

interface Props {
  show?: boolean;
  icon?: ReactNode;
  castState?: CastState;
  /**
   * Called when the button is pressed, in place of `startCasting`. Receives `startCasting`, so that the
   * page can call it later.
   */
  onClick?: (startCasting?: () => void) => void;
  startCasting?: () => void;
}

export function ChromecastButton({
  show,
  castState,
  icon = <ChromecastIcon castState={castState} />,
  onClick,
  startCasting,
}: Props) {
  if (!show) return null;
  // With `onClick`, casting doesn't start by itself: the page must call the function it receives,
  // which may be undefined. Without either function, a press does nothing.
  const start = () => (onClick ? onClick(startCasting) : startCasting?.());
  return (
    <Pressable className="tk-menu" label="Chromecast" onClick={start}>
      <span className="tk-menu__icon">{icon}</span>
    </Pressable>
  );
}

export function ConnectedChromecastButton(props: Props) {
  const { controls, state } = usePlayerContext();
  return (
    <ChromecastButton
      show={state.showCast}
      castState={state.castState}
      startCasting={controls.startCasting}
      {...props}
    />
  );
}
