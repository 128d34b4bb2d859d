import type { HtmlTextTrackDisplaySettings } from '../../../../../webPlayer/controls/captions/displaySettings';
import type { PlayerAudioTrack, PlayerTextTrack } from '../../../../../webPlayer/engine/core/types';

interface TrackList<Track> {
  tracks: Track[];
  getActiveTrack(): Track | undefined;
  setTrack(track: Track): void;
}

export type AudioTrack = PlayerAudioTrack;
/** One without a language stands for no subtitles. */
export type SubtitleTrack = Pick<PlayerTextTrack, 'label' | 'lang'>;

/** What the player hands to the overlays in which the viewer chooses languages and their look. */
export interface LanguageOverlayPayload {
  audio: TrackList<AudioTrack>;
  subtitles: TrackList<SubtitleTrack>;
  closedCaption: {
    /** There while the player gives captions the look that the viewer chose. */
    activeDisplaySettings?: HtmlTextTrackDisplaySettings;
    /** What is left out stays as it is. */
    setDisplaySettings(settings: HtmlTextTrackDisplaySettings): void;
  };
  isVideoPaused(): boolean;
  pauseVideo(): void;
  playVideo(): void;
}
