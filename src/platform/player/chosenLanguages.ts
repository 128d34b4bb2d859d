import { deviceStorage, deviceStore } from '../deviceStore';
import type { NativeVideoSource, PlaceKeeper } from './contract';

const KEY = 'subtitleLanguage';

/** Held for the players to come, also of the next runs, where the client wants that. */
let saved = deviceStorage?.getItem(KEY);

/** A source as the viewer wants to hear and read it. */
export function inChosenLanguages(
  source: NativeVideoSource,
  { audio, subtitles }: PlaceKeeper,
): NativeVideoSource {
  const { preferredAudioTracks, selectedSubtitleTrack, shouldSaveSubtitleSelection } = source;
  const chosen = subtitles ?? (shouldSaveSubtitleSelection ? saved : undefined);
  return {
    ...source,
    preferredAudioTracks: audio ? [audio, ...preferredAudioTracks] : preferredAudioTracks,
    selectedSubtitleTrack: chosen ?? selectedSubtitleTrack,
  };
}

/** Keeps the subtitles that the viewer chose; empty for none. */
export function keepSubtitles(
  language: string,
  keeper: PlaceKeeper,
  source?: Pick<NativeVideoSource, 'shouldSaveSubtitleSelection'>,
) {
  keeper.subtitles = language;
  if (!source?.shouldSaveSubtitleSelection) return;
  saved = language;
  deviceStore.set(KEY, language).catch((error) => {
    console.warn('The choice of subtitles holds for this run alone', error);
  });
}
