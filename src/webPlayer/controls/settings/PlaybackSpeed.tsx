/*
 * Lists the offered playback speeds and marks the one that equals the current rate. Choosing a
 * speed sets it and returns to the previous list. The value is also the React key, so each speed
 * may occur once, whatever its label.
 */
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { SettingsChoice, SettingsList } from './items';
import type { PlaybackSpeedOption } from './SettingsContext';

interface Props {
  goBack: () => void;
  playbackSpeeds: PlaybackSpeedOption[];
}

/**
 * Gives both forms of a speed the same shape: 0.5 becomes the label '0.5' with the value 0.5.
 */
const toLabelledSpeed = (speed: PlaybackSpeedOption) =>
  typeof speed === 'number' ? { label: String(speed), value: speed } : speed;

export function PlaybackSpeed({ goBack, playbackSpeeds }: Props) {
  const { controls, state } = usePlayerContext();
  return (
    <SettingsList title="Playback speed" goBack={goBack}>
      {playbackSpeeds.map(toLabelledSpeed).map(({ label, value }) => (
        <SettingsChoice
          key={value}
          isActive={value === state.playbackRate}
          onClick={() => {
            controls.setPlaybackRate(value);
            goBack();
          }}
        >
          {translateText(label)}
        </SettingsChoice>
      ))}
    </SettingsList>
  );
}
