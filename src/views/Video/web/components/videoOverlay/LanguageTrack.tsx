import type { Ref } from 'react';
import type { View } from 'react-native';
import { ChoiceRow } from './ChoiceRow';
import type { SubtitleTrack } from './LanguageOverlayPayload';

interface Props<Track> {
  track: Track;
  activeTrack?: Track;
  focusKey: string;
  activeRow?: Ref<View>;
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
