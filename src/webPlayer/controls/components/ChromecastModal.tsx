/*
 * Displays a modal with the Chromecast icon. The connected variant activates it while the player
 * is casting and builds the title from the name of the receiver.
 */
import { usePlayerContext } from '../context/PlayerContext';
import { ChromecastIcon } from '../icons/choosers';
import { Modal, type ModalProps } from './Modal';

type Props = Pick<ModalProps, 'title' | 'isActive'>;

export const ChromecastModal = ({ title, isActive }: Props) => (
  <Modal title={title} isActive={isActive} icon={<ChromecastIcon />} />
);

/** Displays the name of the Chromecast receiver while the video is playing there. */
export function ConnectedChromecastModal(props: Props) {
  const { castDeviceName, isCasting } = usePlayerContext().state;
  const title = (
    <div className="tk-modal__title">
      <h2>
        Casting on <span>{castDeviceName}</span>
      </h2>
    </div>
  );
  // The spread comes last, so a page can replace the title or force the modal open or closed.
  return <ChromecastModal isActive={isCasting} title={title} {...props} />;
}
