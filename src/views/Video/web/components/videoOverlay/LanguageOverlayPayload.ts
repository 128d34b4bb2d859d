import type { HtmlTextTrackDisplaySettings } from '../../../../../webPlayer/controls/captions/displaySettings';
import type { PlayerAudioTrack, PlayerTextTrack } from '../../../../../webPlayer/engine/core/types';

interface TrackList<Track> {
  tracks: Track[];
  getActiveTrack(): Track | undefined;
  setTrack(track: Track): void;
}

export type AudioTrack = PlayerAudioTrack;
/** An entry in the list of subtitles. The entry without a language turns subtitles off. */
export type SubtitleTrack = Pick<PlayerTextTrack, 'label' | 'lang'>;

/** The data and functions of the player that the menus for languages and for the caption style need. */
export interface LanguageOverlayPayload {
  audio: TrackList<AudioTrack>;
  subtitles: TrackList<SubtitleTrack>;
  closedCaption: {
    /** The current caption style. Undefined if the player can't change the style. */
    activeDisplaySettings?: HtmlTextTrackDisplaySettings;
    /** Changes the given parts of the caption style. The others stay as they are. */
    setDisplaySettings(settings: HtmlTextTrackDisplaySettings): void;
  };
  isVideoPaused(): boolean;
  pauseVideo(): void;
  playVideo(): void;
}
