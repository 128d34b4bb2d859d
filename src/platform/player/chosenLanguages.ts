import { deviceMemory, deviceStore } from '../deviceStore';
import type { NativeVideoSource } from './contract';

const KEY = 'subtitleLanguage';

/** Held for the players to come, also of the next runs, where the client wants that. */
let saved = deviceMemory?.getItem(KEY);

/** What the viewer chose for one video holds for those that follow it in the same player. */
export function languagesChosen() {
  let audio: string | undefined;
  let subtitles: string | undefined;
  let isKept = false;
  return {
    set audio(language: string) {
      audio = language;
    },
    /** Empty for none. */
    set subtitles(language: string) {
      subtitles = language;
      if (!isKept) return;
      saved = language;
      deviceStore.set(KEY, language).catch((error) => {
        console.warn('The choice of subtitles holds for this run alone', error);
      });
    },
    for(source: NativeVideoSource): NativeVideoSource {
      const { preferredAudioTracks, selectedSubtitleTrack, shouldSaveSubtitleSelection } = source;
      isKept = shouldSaveSubtitleSelection;
      const chosen = subtitles ?? (shouldSaveSubtitleSelection ? saved : undefined);
      return {
        ...source,
        preferredAudioTracks: audio ? [audio, ...preferredAudioTracks] : preferredAudioTracks,
        selectedSubtitleTrack: chosen ?? selectedSubtitleTrack,
      };
    },
  };
}
