/*
 * Covers the player with a message while its video plays in the picture-in-picture window. The
 * connected variant ties visibility to `isPipActive`, and its button asks the player to leave that
 * mode.
 */
import { noop } from '../../../foundation/values';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { PictureInPictureIcon } from '../icons/icons';
import { Modal, type ModalProps } from './Modal';

type Props = Pick<ModalProps, 'title' | 'description' | 'button' | 'isActive'>;

export const PictureInPictureModal = ({ title, description, button, isActive }: Props) => (
  <Modal {...{ title, description, button, isActive }} icon={<PictureInPictureIcon />} />
);

export function ConnectedPictureInPictureModal(props: Props) {
  const { controls, state } = usePlayerContext();
  // Without the `catch`, a refused exit would surface as an unhandled promise rejection.
  const close = () => void controls.exitPip().catch(noop);
  return (
    <PictureInPictureModal
      isActive={state.isPipActive}
      title="Picture-in-Picture"
      description="This video is playing in Picture-in-Picture mode. Click below to close."
      button={{ title: translateText('Close'), onClick: close }}
      {...props}
    />
  );
}
