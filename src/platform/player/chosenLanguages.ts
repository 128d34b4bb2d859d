import type { NativeVideoSource } from './contract';

/** Held for the players to come, where the client wants that. */
let saved: string | undefined;

/** What the viewer chose for one video holds for those that follow it in the same player. */
export function languagesChosen() {
  let audio: string | undefined;
  let subtitles: string | undefined;
  return {
    set audio(language: string) {
      audio = language;
    },
    /** Empty for none. */
    set subtitles(language: string) {
      subtitles = language;
      saved = language;
    },
    for(source: NativeVideoSource): NativeVideoSource {
      const { preferredAudioTracks, selectedSubtitleTrack, shouldSaveSubtitleSelection } = source;
      const chosen = subtitles ?? (shouldSaveSubtitleSelection ? saved : undefined);
      return {
        ...source,
        preferredAudioTracks: audio ? [audio, ...preferredAudioTracks] : preferredAudioTracks,
        selectedSubtitleTrack: chosen ?? selectedSubtitleTrack,
      };
    },
  };
}
