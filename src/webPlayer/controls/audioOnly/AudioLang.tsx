import { useEffect, useEffectEvent } from 'react';
import { Pressable } from '../components/Pressable';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { CaretDown } from '../icons/icons';
import { AudioLangModal } from './AudioLangModal';

interface Props {
  isModalActive: boolean;
  /** Opens or closes the list of languages. Without a parameter, toggles the list. */
  toggleModal: (isActive?: boolean) => void;
}

/** The button with the current audio language. It opens a list of all languages. */
export function ConnectedAudioLang({ isModalActive, toggleModal }: Props) {
  const { controls, state } = usePlayerContext();
  const { audioTrack, audioTracks } = state;
  const hasChoice = audioTracks.length > 1;
  // Close the list when the next video has only one language.
  const closeModal = useEffectEvent(() => toggleModal(false));
  useEffect(() => {
    if (!hasChoice) closeModal();
  }, [hasChoice]);
  if (!hasChoice) return null;
  return (
    <div className="tk-audio-menu">
      <span className="tk-audio-menu__label">{translateText('Audio')}:</span>
      <Pressable
        focusKey="PLAYER_AUDIO_LANGUAGE"
        className="tk-audio-menu__current-track"
        onClick={() => toggleModal()}
      >
        <span className="tk-btn-flex">
          {audioTrack?.label}
          <CaretDown />
        </span>
      </Pressable>
      <AudioLangModal
        tracks={audioTracks}
        currentTrack={audioTrack}
        setAudioTrack={controls.setAudioTrack}
        isModalActive={isModalActive}
        toggleModal={toggleModal}
      />
    </div>
  );
}
