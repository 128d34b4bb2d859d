import { useId, useLayoutEffect, useRef } from 'react';
import { setFocusRole } from '../../focusEngine';
import type { PlayerLabels } from '../contract';
import type { Playback, PlaybackTrack } from '../Playback';
import { Icon } from './Icon';
import { Panel } from './Panel';
import { usePlaybackState } from './usePlaybackState';

interface ListProps {
  title: string;
  /** Begins the focus keys. */
  prefix: string;
  tracks: readonly PlaybackTrack[];
  /** Stands for a language that nobody knows. */
  unknown: string;
  /** Whether the viewer can do without. */
  hasNone?: boolean;
  onChoose(track?: PlaybackTrack): void;
}

const isChosen = (track: PlaybackTrack) => track.isChosen;

function TrackList(props: ListProps) {
  const { title, prefix, tracks, unknown, hasNone = false, onChoose } = props;
  const titleId = useId();
  const list = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!list.current) return;
    setFocusRole(list.current, {
      destinations: [...list.current.querySelectorAll('[aria-checked="true"]')],
      onFocus: (track) => track.scrollIntoView({ block: 'nearest' }),
    });
  });
  const option = (isChosen: boolean, key: string, track?: PlaybackTrack) => (
    <button
      key={key}
      type="button"
      className="player-track"
      role="menuitemradio"
      aria-checked={isChosen}
      aria-label={track ? undefined : `${title} –`}
      data-focus-key={`${prefix}-${key}`}
      onClick={() => onChoose(track)}
    >
      {track ? <span>{track.label || unknown}</span> : <Icon name="noSubtitles" />}
      <Icon name="chosen" />
    </button>
  );
  return (
    <section>
      <h2 id={titleId}>{title}</h2>
      <div ref={list} data-focus-guide role="menu" aria-labelledby={titleId}>
        {hasNone && option(!tracks.some(isChosen), 'NONE')}
        {tracks.map((track) => option(track.isChosen, track.id, track))}
      </div>
    </section>
  );
}

interface Props {
  playback: Playback;
  translations: PlayerLabels;
  onClose(): void;
}

/** The languages of a video, to hear and to read. */
export function TrackMenu({ playback, translations, onClose }: Props) {
  const { audioTracks, subtitles } = usePlaybackState(playback, (state) => state);
  return (
    <Panel
      className="player-tracks"
      label={translations.player_audio_and_subtitles_button}
      first="[aria-checked=true]"
      onClose={onClose}
    >
      {audioTracks.length > 0 && (
        <TrackList
          title={translations.audioTracks}
          prefix="AUDIO_TRACK_SELECTION"
          tracks={audioTracks}
          unknown={translations.unknown}
          onChoose={(track) => track && playback.chooseAudio(track)}
        />
      )}
      {subtitles.length > 0 && (
        <TrackList
          title={translations.captions}
          prefix="SUBTITLE_TRACK_SELECTION"
          tracks={subtitles}
          unknown={translations.unknown}
          hasNone
          onChoose={(track) => playback.chooseSubtitles(track)}
        />
      )}
    </Panel>
  );
}
