/*
 * Renders a button whose icon and label depend on whether the player is in fullscreen. The
 * connected variant reads that flag and the toggle from the player context, and any prop of the
 * caller overrides them.
 */
import { memo, type ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { EnterFullscreenIcon, ExitFullscreenIcon } from '../icons/icons';
import { Button } from './Button';

interface Props {
  isFullscreen?: boolean;
  onClick?: () => void;
  iconEnterFullscreen?: ReactNode;
  iconExitFullscreen?: ReactNode;
}

/**
 * `memo` compares props shallowly, so an icon passed as inline JSX is a new element on each render
 * and defeats it.
 */
export const Fullscreen = memo(
  ({
    isFullscreen,
    onClick,
    iconEnterFullscreen = <EnterFullscreenIcon />,
    iconExitFullscreen = <ExitFullscreenIcon />,
  }: Props) => (
    <Button
      className="tk-fullscreen"
      label={isFullscreen ? 'Exit fullscreen' : 'Fullscreen'}
      onClick={onClick}
    >
      {isFullscreen ? iconExitFullscreen : iconEnterFullscreen}
    </Button>
  ),
);

export function ConnectedFullscreen(props: Props) {
  const { controls, state } = usePlayerContext();
  return (
    <Fullscreen
      isFullscreen={state.isFullscreenActive}
      onClick={controls.toggleFullscreen}
      {...props}
    />
  );
}
