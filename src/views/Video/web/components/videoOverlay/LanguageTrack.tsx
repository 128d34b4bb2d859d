import { ChoiceRow, type RowPlace } from './ChoiceRow';
import type { SubtitleTrack } from './LanguageOverlayPayload';

interface Props<Track> extends RowPlace {
  track: Track;
  activeTrack?: Track;
  onChange(track: Track): void;
}

/** A language to choose. */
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
