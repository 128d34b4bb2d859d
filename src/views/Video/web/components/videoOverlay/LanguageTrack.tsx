import { ChoiceRow, type RowFocusProps } from './ChoiceRow';
import type { SubtitleTrack } from './LanguageOverlayPayload';

interface Props<Track> extends RowFocusProps {
  track: Track;
  activeTrack?: Track;
  onChange(track: Track): void;
}

/** A row that selects an audio track or subtitles. */
export function LanguageTrack<Track extends SubtitleTrack>(props: Props<Track>) {
  const { track, activeTrack, onChange, ...row } = props;
  return (
    <ChoiceRow
      {...row}
      text={track.label}
      isActive={track.lang === (activeTrack?.lang ?? '')}
      onPress={() => onChange(track)}
    />
  );
}
