/*
 * Shows a button that opens or closes the picture-in-picture window, and nothing where
 * `isPipSupported` is false or missing. The connected variant takes both the support flag and the
 * current mode from the player context.
 */
import { noop } from '../../../foundation/values';
import { usePlayerContext } from '../context/PlayerContext';
import { PictureInPictureIcon } from '../icons/icons';
import { Button } from './Button';

interface Props {
  isPipSupported?: boolean;
  onClick?: () => void;
}

export const PictureInPictureButton = ({ isPipSupported, onClick }: Props) =>
  isPipSupported && (
    <Button className="tk-pip" label="Picture-in-Picture" onClick={onClick}>
      <PictureInPictureIcon />
    </Button>
  );

export function ConnectedPictureInPictureButton(props: Props) {
  const { controls, state } = usePlayerContext();
  const toggle = () => {
    const change = state.isPipActive ? controls.exitPip : controls.requestPip;
    // If the browser refuses to open or close the picture-in-picture window, do nothing.
    change().catch(noop);
  };
  // Given props come last, so an `onClick` from the parent replaces `toggle`.
  return (
    <PictureInPictureButton isPipSupported={state.isPipSupported} onClick={toggle} {...props} />
  );
}
