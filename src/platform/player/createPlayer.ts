import equal from 'fast-deep-equal';
import { onAppStateChange } from '../appState';
import { listenersOf } from '../listeners';
import { languagesChosen } from './chosenLanguages';
import type { NativePlayerViewProps } from './contract';
import { createStream } from './createStream';
import type { Playback, PlaybackTrack } from './Playback';
import { idle, playbackState } from './playbackState';
import { rangeWithin, within } from './range';
import { reportTo } from './reportTo';
import { subtitlesWith } from './tracks';

/** How long the viewer waits for a video that has stopped before another source is tried. */
const PATIENCE = 20_000;

const elementOf = <Name extends 'div' | 'video'>(name: Name, className: string) =>
  Object.assign(document.createElement(name), { className });

/** Plays what the properties of its view name, on an element of its own. */
export function createPlayer() {
  const element = elementOf('div', 'player-picture');
  const video = elementOf('video', 'player-video');
  const texts = elementOf('div', 'player-texts');
  element.append(video, texts);

  const languages = languagesChosen();
  const changes = listenersOf<void>();
  const progress = listenersOf<void>();
  let props: NativePlayerViewProps | undefined;
  let state = idle;
  /** Where the video begins, also when it goes on from another address; else where it usually does. */
  let start: number | Date | undefined;
  /** The client wants it to stand still, whatever it plays. */
  let isHeld = false;
  /** Whether it stands still once it is there. */
  let isPaused = false;
  let patience: ReturnType<typeof setTimeout> | undefined;

  const stream = createStream(video, texts, {
    start: () => start,
    onLoaded() {
      if (!isPaused) begin();
    },
    onChange: update,
    onFailure: () => props?.onError?.(),
  });

  function update() {
    const engine = stream.engine();
    const next = engine ? playbackState(engine, video) : { ...idle, isPaused };
    if (equal(next, state)) return;
    if (next.isWaiting !== state.isWaiting) {
      clearTimeout(patience);
      const giveUp = () => stream.fail({ message: 'it has stopped' });
      if (next.isWaiting) patience = setTimeout(giveUp, PATIENCE);
    }
    state = next;
    changes.tell();
  }

  function dateOf(position: number) {
    const origin = state.isLive ? stream.engine()?.getPresentationStartTimeAsDate() : undefined;
    return origin ? origin.getTime() + position * 1000 : undefined;
  }

  function begin() {
    // Refused when the video goes away before it has begun, and where a page may not play by itself.
    video.play().catch(() => {});
    update();
  }

  function notePlace() {
    const date = dateOf(video.currentTime);
    if (video.ended) start = 0;
    else if (state.isAtLiveEdge) start = undefined;
    else start = date === undefined ? video.currentTime : new Date(date);
  }

  function jump(position: number) {
    if (!state.isReady) {
      start = position;
      return;
    }
    const { ended } = video;
    video.currentTime = position;
    if (ended) begin();
    update();
    notePlace();
    progress.tell();
  }

  const playback: Playback = {
    state: () => state,
    onStateChange: changes.add,
    position: () => video.currentTime,
    range: () =>
      rangeWithin(
        stream.engine()?.seekRange() ?? { start: 0, end: 0 },
        props?.source.limitedSeekableRange ?? {},
        video.currentTime,
        dateOf(0),
      ),
    onProgress: progress.add,
    dateOf,

    play() {
      isHeld = false;
      isPaused = false;
      if (state.isReady) begin();
      else update();
    },
    pause() {
      isPaused = true;
      video.pause();
      update();
    },
    seekTo: (position) => jump(within(playback.range(), position)),
    seekToLive() {
      const engine = stream.engine();
      if (engine) jump(engine.seekRange().end);
    },
    chooseAudio({ id, language }) {
      const engine = stream.engine();
      const track = engine?.getAudioTracks()[Number(id)];
      if (!track) return;
      engine?.selectAudioTrack(track);
      languages.audio = language;
      const subtitles = subtitlesWith(language, state.subtitles, props?.source.tracksPolicy);
      if (subtitles) showSubtitles(subtitles);
    },
    chooseSubtitles(track) {
      showSubtitles(track);
      languages.subtitles = track?.language ?? '';
      props?.onSubtitleTrackChanged?.({ nativeEvent: { language: track?.language ?? '' } });
    },
  };

  function showSubtitles(track?: PlaybackTrack) {
    const engine = stream.engine();
    engine?.selectTextTrack(track && engine.getTextTracks()[Number(track.id)]);
  }

  video.addEventListener('timeupdate', () => {
    if (!state.isReady) return;
    notePlace();
    progress.tell();
  });
  for (const event of ['play', 'pause', 'waiting', 'canplay']) {
    video.addEventListener(event, update);
  }
  reportTo(() => props ?? {}, playback, video);
  const stopFollowing = onAppStateChange((appState) => {
    if (appState === 'background' && !props?.playInBackground) playback.pause();
  });

  return {
    element,
    playback,

    /** To be told of the properties at each drawing. */
    follow(next: NativePlayerViewProps) {
      const last = props?.source;
      const { source } = next;
      props = next;
      if (last?.uri === source.uri && equal(last.drm, source.drm)) return;
      if (last?.id !== source.id) {
        start = undefined;
        isPaused = isHeld;
      }
      stream.load(languages.for(source));
    },

    hold(isWanted: boolean) {
      if (isWanted) playback.pause();
      else playback.play();
      isHeld = isWanted;
    },

    /** Only the first wish counts for a video: the client repeats it once the video is there. */
    resumeAt(position: number) {
      if (start === undefined) jump(position);
    },
    jump,

    close() {
      props = undefined;
      clearTimeout(patience);
      stopFollowing();
      stream.close();
    },
  };
}
