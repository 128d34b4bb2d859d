import { usePlayerContext } from '../context/PlayerContext';
import { Slider, type SliderProps } from '../core/Slider';
import { css } from '../helpers/css';
import { VolumeIcon } from '../icons/choosers';
import { Button } from './Button';

interface Props {
  volume: number;
  isMuted?: boolean;
  toggleMute?: () => void;
  setVolume?: (volume: number) => void;
  orientation?: SliderProps['orientation'];
  /** The slider is there also while nobody points at it. */
  isAlwaysShown?: boolean;
}

export function Volume({
  volume,
  isMuted = false,
  toggleMute,
  setVolume,
  orientation = 'horizontal',
  isAlwaysShown,
}: Props) {
  return (
    <div className={css('tk-volume', 'tk-control', isAlwaysShown && 'tk-volume--always-shown')}>
      <Button label={isMuted ? 'Unmute' : 'Mute'} onClick={toggleMute}>
        <VolumeIcon muted={isMuted} volume={volume} />
      </Button>
      <Slider
        className="tk-volume__slider"
        draggable
        orientation={orientation}
        label="Volume"
        focusKey="PLAYER_VOLUME"
        value={isMuted ? 0 : volume}
        onDrag={setVolume}
        onDragEnd={setVolume}
      />
    </div>
  );
}

/** Nothing on sets that keep the volume to themselves. */
export function ConnectedVolume(props: Partial<Props>) {
  const { controls, state } = usePlayerContext();
  if (state.isReadonlyVolume) return null;
  const setVolume = (volume: number) => {
    controls.setVolume(volume);
    if (volume > 0) controls.setIsMuted(false);
  };
  return (
    <Volume
      volume={state.volume}
      isMuted={state.isMuted}
      toggleMute={controls.toggleMute}
      setVolume={setVolume}
      {...props}
    />
  );
}
