import { rememberSubtitles } from './chosenLanguages';
import type { NativePlayerViewProps, ResumeState } from './contract';
import type { Engine } from './engine';
import type { Playback, PlaybackTrack } from './Playback';
import { findSubtitlesFor } from './tracks';

interface Options {
  engine(): Engine | undefined;
  view(): NativePlayerViewProps | undefined;
  subtitles(): readonly PlaybackTrack[];
  getResumeState(): ResumeState;
}

export function createTrackSelection({
  engine,
  view,
  subtitles,
  getResumeState,
}: Options): Pick<Playback, 'chooseAudio' | 'chooseSubtitles'> {
  const showSubtitles = (track?: PlaybackTrack) =>
    engine()?.selectTextTrack(track && engine()?.getTextTracks()[Number(track.id)]);
  return {
    chooseAudio({ id, language }) {
      const track = engine()?.getAudioTracks()[Number(id)];
      if (!track) return;
      engine()?.selectAudioTrack(track);
      getResumeState().audio = language;
      const matchingSubtitles = findSubtitlesFor(
        language,
        subtitles(),
        view()?.source.tracksPolicy,
      );
      if (!matchingSubtitles) return;
      showSubtitles(matchingSubtitles);
      getResumeState().subtitles = matchingSubtitles.language;
    },
    chooseSubtitles(track) {
      showSubtitles(track);
      const language = track?.language ?? '';
      rememberSubtitles(language, getResumeState(), view()?.source);
      view()?.onSubtitleTrackChanged?.({ nativeEvent: { language } });
    },
  };
}
