import { useEffect, useEffectEvent } from 'react';
import { Pressable } from '../components/Pressable';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { CaretDown } from '../icons/icons';
import { AudioLangModal } from './AudioLangModal';

interface Props {
  isModalActive: boolean;
  /** Opens or closes it; without a word, whichever it is not. */
  toggleModal: (isActive?: boolean) => void;
}

/** The language that the viewer hears, which leads to the others. */
export function ConnectedAudioLang({ isModalActive, toggleModal }: Props) {
  const { controls, state } = usePlayerContext();
  const { audioTrack, audioTracks } = state;
  const hasChoice = audioTracks.length > 1;
  // Another programme may have come meanwhile.
  const leave = useEffectEvent(() => toggleModal(false));
  useEffect(() => {
    if (!hasChoice) leave();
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
