import type { languagesChosen } from './chosenLanguages';
import type { NativePlayerViewProps } from './contract';
import type { Engine } from './engine';
import type { Playback, PlaybackTrack } from './Playback';
import { subtitlesWith } from './tracks';

interface Options {
  engine(): Engine | undefined;
  view(): NativePlayerViewProps | undefined;
  subtitles(): readonly PlaybackTrack[];
  languages: ReturnType<typeof languagesChosen>;
}

/** How the viewer chooses audio and subtitles. */
export function trackChoice({
  engine,
  view,
  subtitles,
  languages,
}: Options): Pick<Playback, 'chooseAudio' | 'chooseSubtitles'> {
  const show = (track?: PlaybackTrack) =>
    engine()?.selectTextTrack(track && engine()?.getTextTracks()[Number(track.id)]);
  return {
    chooseAudio({ id, language }) {
      const track = engine()?.getAudioTracks()[Number(id)];
      if (!track) return;
      engine()?.selectAudioTrack(track);
      languages.audio = language;
      const suitable = subtitlesWith(language, subtitles(), view()?.source.tracksPolicy);
      if (suitable) show(suitable);
    },
    chooseSubtitles(track) {
      show(track);
      languages.subtitles = track?.language ?? '';
      view()?.onSubtitleTrackChanged?.({ nativeEvent: { language: track?.language ?? '' } });
    },
  };
}
