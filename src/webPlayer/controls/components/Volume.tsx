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
  /**
   * Whether the slider is always visible, not only while the control has the focus or is under the
   * pointer.
   */
  isAlwaysShown?: boolean;
}

const SLIDER = 'PLAYER_VOLUME';

/**
 * Change of the volume when the right arrow key is pressed. The full volume is 1. In right-to-left
 * layouts, this key turns the volume down.
 */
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
  const handleKey = useEffectEvent(({ eventType, eventKeyAction }: RemoteEvent) => {
    const step = steps[eventType];
    if (!step || eventKeyAction === 1 || focusedElement()?.dataset.focusKey !== SLIDER) return;
    // Round the volume, so that ten steps down lead to exactly 0.
    setVolume?.(clamp(Math.round((volume + step) * 100) / 100, 0, 1));
  });
  useEffect(() => onRemoteEvent((event) => handleKey(event)), []);

  /**
   * Displays the slider on the first touch, because a finger can't hover over the button. The second
   * touch presses the button.
   */
  function showSlider(event: TouchEvent<HTMLElement>) {
    if (isAlwaysShown || event.currentTarget.closest('.tk-volume:focus-within')) return;
    event.preventDefault();
    takeFocus(event.currentTarget);
  }

  const isSilent = isMuted || volume === 0;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only the controls inside can be pressed
    <div
      className={css('tk-volume', 'tk-control', {
        'tk-volume--muted': isMuted,
        'tk-volume--always-shown': isAlwaysShown,
      })}
      // Prevent a click from moving the focus: the slider would stay visible after the pointer has
      // left.
      onMouseDown={(event) => event.preventDefault()}
    >
      <Button
        label={translateText(isSilent ? 'Unmute' : 'Mute')}
        onClick={toggleMute}
        onTouchEnd={showSlider}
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

/** Volume after unmuting, if the viewer had moved the slider to 0. */
const DEFAULT_VOLUME = 0.5;

/** The volume control. It isn't rendered on devices that don't let the player change the volume. */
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
      toggleMute={volume === 0 ? () => setVolume(DEFAULT_VOLUME) : controls.toggleMute}
      setVolume={setVolume}
      {...props}
    />
  );
}
