import { keepSubtitles } from './chosenLanguages';
import type { NativePlayerViewProps, PlaceKeeper } from './contract';
import type { Engine } from './engine';
import type { Playback, PlaybackTrack } from './Playback';
import { subtitlesWith } from './tracks';

interface Options {
  engine(): Engine | undefined;
  view(): NativePlayerViewProps | undefined;
  subtitles(): readonly PlaybackTrack[];
  keeper(): PlaceKeeper;
}

/** How the viewer chooses audio and subtitles. */
export function trackChoice({
  engine,
  view,
  subtitles,
  keeper,
}: Options): Pick<Playback, 'chooseAudio' | 'chooseSubtitles'> {
  const show = (track?: PlaybackTrack) =>
    engine()?.selectTextTrack(track && engine()?.getTextTracks()[Number(track.id)]);
  return {
    chooseAudio({ id, language }) {
      const track = engine()?.getAudioTracks()[Number(id)];
      if (!track) return;
      engine()?.selectAudioTrack(track);
      keeper().audio = language;
      const suitable = subtitlesWith(language, subtitles(), view()?.source.tracksPolicy);
      if (!suitable) return;
      show(suitable);
      keeper().subtitles = suitable.language;
    },
    chooseSubtitles(track) {
      show(track);
      const language = track?.language ?? '';
      keepSubtitles(language, keeper(), view()?.source);
      view()?.onSubtitleTrackChanged?.({ nativeEvent: { language } });
    },
  };
}
