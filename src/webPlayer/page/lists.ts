import { isEqual } from '../../foundation/values';
import { EventTypes } from '../engine/core/events';
import type { Player } from '../engine/core/Player';

interface Choice {
  label: string;
  isChosen: boolean;
  choose: () => void;
}

/** Adds a list to the line, and gives what fills it. It is hidden while there is nothing to choose. */
function addList(line: HTMLElement, name: string) {
  const label = document.createElement('label');
  const list = document.createElement('select');
  label.hidden = true;
  label.append(name, list);
  line.append(label);
  return (choices: Choice[]) => {
    label.hidden = choices.length < 2;
    list.replaceChildren(
      ...choices.map(({ label, isChosen }) => new Option(label, label, isChosen, isChosen)),
    );
    list.onchange = () => choices[list.selectedIndex]?.choose();
  };
}

/** The qualities, languages and captions of the video that plays. */
export function listsFor(player: Player) {
  const line = document.createElement('div');
  const showLevels = addList(line, 'Quality');
  const showAudio = addList(line, 'Audio');
  const showCaptions = addList(line, 'Captions');
  player.on(EventTypes.LEVEL_CHANGE, ({ levels, currentLevel }) =>
    showLevels(
      levels.map((level) => ({
        label: level.label,
        isChosen: level.id === currentLevel.id,
        choose: () => player.setCurrentLevel(level),
      })),
    ),
  );
  player.on(EventTypes.AUDIO_TRACK_CHANGE, ({ audioTracks, currentAudioTrack }) =>
    showAudio(
      audioTracks.map((track) => ({
        label: track.label,
        isChosen: track.id === currentAudioTrack?.id,
        choose: () => player.setCurrentAudioTrack(track),
      })),
    ),
  );
  player.on(EventTypes.TEXT_TRACK_CHANGE, ({ textTracks, currentTextTrack }) =>
    showCaptions(
      [undefined, ...textTracks].map((track) => ({
        label: track?.label ?? 'Off',
        isChosen: isEqual(track, currentTextTrack),
        choose: () => player.setCurrentTextTrack(track),
      })),
    ),
  );
  return line;
}
