import { deviceStorage, deviceStore } from '../deviceStore';
import type { NativeVideoSource, ResumeState } from './contract';

const KEY = 'subtitleLanguage';

/**
 * The subtitle language that is saved on the device. It applies to sources with
 * `shouldSaveSubtitleSelection`.
 */
let savedSubtitles = deviceStorage?.getItem(KEY);

/** Returns a copy of the source that starts in the languages that the viewer chose last. */
export function applyChosenLanguages(
  source: NativeVideoSource,
  { audio, subtitles }: ResumeState,
): NativeVideoSource {
  const { preferredAudioTracks, selectedSubtitleTrack, shouldSaveSubtitleSelection } = source;
  const chosen = subtitles ?? (shouldSaveSubtitleSelection ? savedSubtitles : undefined);
  return {
    ...source,
    preferredAudioTracks: audio ? [audio, ...preferredAudioTracks] : preferredAudioTracks,
    selectedSubtitleTrack: chosen ?? selectedSubtitleTrack,
  };
}

/**
 * Remembers the subtitle language that the viewer chose, and saves it on the device if
 * `shouldSaveSubtitleSelection` is set. An empty language stands for no subtitles.
 */
export function rememberSubtitles(
  language: string,
  resumeState: ResumeState,
  source?: Pick<NativeVideoSource, 'shouldSaveSubtitleSelection'>,
) {
  resumeState.subtitles = language;
  if (!source?.shouldSaveSubtitleSelection) return;
  savedSubtitles = language;
  deviceStore.set(KEY, language).catch((error) => {
    console.warn(
      'The subtitle language cannot be saved and applies only until the client is closed',
      error,
    );
  });
}
