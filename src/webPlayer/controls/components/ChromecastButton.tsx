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
   * Called in place of `startCasting`, which it receives as a parameter. The page can then decide
   * whether and when casting starts.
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
