import { type TouchEvent, useEffect, useEffectEvent } from 'react';
import { focusedElement, takeFocus } from '../../../platform/focusEngine';
import { onRemoteEvent, type RemoteEvent } from '../../../platform/remote';
import { textDirection } from '../../../platform/textDirection';
import { clamp } from '../../engine/core/tools';
import { usePlayerContext } from '../context/PlayerContext';
import { Slider, type SliderProps } from '../core/Slider';
import { translateText } from '../core/texts';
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

const SLIDER = 'PLAYER_VOLUME';

/** How far a press goes. */
const STEP = textDirection.isRightToLeft ? -0.1 : 0.1;
const steps: Record<string, number> = { left: -STEP, right: STEP };

export function Volume({
  volume,
  isMuted = false,
  toggleMute,
  setVolume,
  orientation = 'horizontal',
  isAlwaysShown,
}: Props) {
  const follow = useEffectEvent(({ eventType, eventKeyAction }: RemoteEvent) => {
    const step = steps[eventType];
    if (!step || eventKeyAction === 1 || focusedElement()?.dataset.focusKey !== SLIDER) return;
    // Ten steps down lead to 0, and not to almost 0.
    setVolume?.(clamp(Math.round((volume + step) * 100) / 100, 0, 1));
  });
  useEffect(() => onRemoteEvent((event) => follow(event)), []);

  /** A finger cannot point: its first touch brings the slider, and the next one presses. */
  function bringSlider(event: TouchEvent<HTMLElement>) {
    if (isAlwaysShown || event.currentTarget.closest('.tk-volume:focus-within')) return;
    event.preventDefault();
    takeFocus(event.currentTarget);
  }

  const isSilent = isMuted || volume === 0;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: nobody presses it, but what is in it
    <div
      className={css('tk-volume', 'tk-control', {
        'tk-volume--muted': isMuted,
        'tk-volume--always-shown': isAlwaysShown,
      })}
      // With the focus in it, the slider would stay when the pointer has left.
      onMouseDown={(event) => event.preventDefault()}
    >
      <Button
        label={translateText(isSilent ? 'Unmute' : 'Mute')}
        onClick={toggleMute}
        onTouchEnd={bringSlider}
      >
        <VolumeIcon muted={isMuted} volume={volume} />
      </Button>
      <Slider
        className="tk-volume__slider"
        draggable
        orientation={orientation}
        label="Volume"
        focusKey={SLIDER}
        value={volume}
        onDrag={setVolume}
        onDragEnd={setVolume}
      />
    </div>
  );
}

/** For whoever wants to hear something after the slider was at 0. */
const AUDIBLE = 0.5;

/** Nothing on sets that keep the volume to themselves. */
export function ConnectedVolume(props: Partial<Props>) {
  const { controls, state } = usePlayerContext();
  const { isMuted, isReadonlyVolume, volume } = state;
  if (isReadonlyVolume) return null;
  const setVolume = (next: number) => {
    controls.setVolume(next);
    controls.setIsMuted(false);
  };
  return (
    <Volume
      volume={volume}
      isMuted={isMuted}
      toggleMute={volume === 0 ? () => setVolume(AUDIBLE) : controls.toggleMute}
      setVolume={setVolume}
      {...props}
    />
  );
}
