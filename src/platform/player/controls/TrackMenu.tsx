/*
 * Displays the audio tracks and subtitles as two lists of radio items inside a `Panel`. The chosen
 * track comes from the playback state and isn't stored here: a press calls `playback`, and the
 * check mark moves when that state changes. Each list also tells the focus engine which item is
 * checked.
 */
import { useId, useLayoutEffect, useRef } from 'react';
import { setFocusRole } from '../../focusEngine';
import type { PlayerLabels } from '../contract';
import type { Playback, PlaybackTrack } from '../Playback';
import { Icon } from './Icon';
import { Panel } from './Panel';
import { usePlaybackState } from './usePlaybackState';

interface ListProps {
  title: string;
  /**
   * Keeps the focus keys of the two lists apart. Tracks with the id "1" in both get
   * "AUDIO_TRACK_SELECTION-1" and "SUBTITLE_TRACK_SELECTION-1".
   */
  focusKeyPrefix: string;
  tracks: readonly PlaybackTrack[];
  /** Displayed for a track whose language is unknown. */
  unknownLabel: string;
  /** Whether the list begins with an entry for no track. Subtitles can be turned off, audio can't. */
  canTurnOff?: boolean;
  /**
   * Called without a track for the entry that turns the list off. The audio list has no such entry
   * and ignores a missing track.
   */
  onChoose(track?: PlaybackTrack): void;
}

const isChosen = (track: PlaybackTrack) => track.isChosen;

function TrackList(props: ListProps) {
  const { title, focusKeyPrefix, tracks, unknownLabel, canTurnOff = false, onChoose } = props;
  const headingId = useId();
  const list = useRef<HTMLDivElement>(null);
  // Has no dependency list on purpose: the checked item can change with any render, and the
  // destinations must be collected again from the updated elements.
  useLayoutEffect(() => {
    if (!list.current) return;
    setFocusRole(list.current, {
      destinations: [...list.current.querySelectorAll('[aria-checked="true"]')],
      // 'nearest' scrolls only as far as needed, so an item that is already in view doesn't move
      // the list.
      onFocus: (track) => track.scrollIntoView({ block: 'nearest' }),
    });
  });
  // The entry without a track shows only an icon, which is hidden from screen readers, so it needs
  // an `aria-label`. Other entries are named by their text. The parameter `isChosen` hides the
  // function of the same name.
  const renderOption = (isChosen: boolean, key: string, track?: PlaybackTrack) => (
    <button
      key={key}
      type="button"
      className="player-track"
      role="menuitemradio"
      aria-checked={isChosen}
      aria-label={track ? undefined : `${title} –`}
      data-focus-key={`${focusKeyPrefix}-${key}`}
      onClick={() => onChoose(track)}
    >
      {track ? <span>{track.label || unknownLabel}</span> : <Icon name="noSubtitles" />}
      <Icon name="chosen" />
    </button>
  );
  // The "NONE" entry is checked exactly when no track is chosen. With two subtitle tracks, both
  // not chosen, `some` returns false and "NONE" gets the mark.
  return (
    <section>
      <h2 id={headingId}>{title}</h2>
      <div ref={list} data-focus-guide role="menu" aria-labelledby={headingId}>
        {canTurnOff && renderOption(!tracks.some(isChosen), 'NONE')}
        {tracks.map((track) => renderOption(track.isChosen, track.id, track))}
      </div>
    </section>
  );
}

interface Props {
  playback: Playback;
  translations: PlayerLabels;
  onClose(): void;
}

/** The menu in which the viewer selects audio and subtitles. */
export function TrackMenu({ playback, translations, onClose }: Props) {
  // Selects the whole state, as both lists are needed. A selector that built a new object would
  // return a different value on each call.
  const { audioTracks, subtitles } = usePlaybackState(playback, (state) => state);
  return (
    <Panel
      className="player-tracks"
      label={translations.player_audio_and_subtitles_button}
      initialFocus="[aria-checked=true]"
      onClose={onClose}
    >
      {audioTracks.length > 0 && (
        <TrackList
          title={translations.audioTracks}
          focusKeyPrefix="AUDIO_TRACK_SELECTION"
          tracks={audioTracks}
          unknownLabel={translations.unknown}
          onChoose={(track) => track && playback.chooseAudio(track)}
        />
      )}
      {subtitles.length > 0 && (
        <TrackList
          title={translations.captions}
          focusKeyPrefix="SUBTITLE_TRACK_SELECTION"
          tracks={subtitles}
          unknownLabel={translations.unknown}
          canTurnOff
          onChoose={(track) => playback.chooseSubtitles(track)}
        />
      )}
    </Panel>
  );
}
