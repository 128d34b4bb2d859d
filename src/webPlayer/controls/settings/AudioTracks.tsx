/*
 * Lists the audio tracks of the current video, with the active one marked by its id. Choosing one
 * hands it to the player and then returns to the previous list.
 */
import { usePlayerContext } from '../context/PlayerContext';
import { SettingsChoice, SettingsList } from './items';

export function AudioTracks({ goBack }: { goBack: () => void }) {
  const { controls, state } = usePlayerContext();
  // Fewer than two tracks leave nothing to choose. The settings context uses the same limit to
  // hide the entry.
  if (state.audioTracks.length < 2) return null;
  return (
    <SettingsList title="Audio" goBack={goBack}>
      {state.audioTracks.map((track) => (
        <SettingsChoice
          key={track.id}
          isActive={track.id === state.audioTrack?.id}
          onClick={() => {
            controls.setAudioTrack(track);
            goBack();
          }}
        >
          {track.label}
        </SettingsChoice>
      ))}
    </SettingsList>
  );
}
