import equal from 'fast-deep-equal';
import { onAppStateChange } from '../appState';
import { createListeners } from '../listeners';
import { inChosenLanguages } from './chosenLanguages';
import type { NativePlayerViewProps, PlaceKeeper } from './contract';
import { createStream } from './createStream';
import { behindWindow } from './engine';
import type { Playback } from './Playback';
import { createPatience } from './patience';
import { keepPlaceOf, limitsFor } from './places';
import { idle, isClockPutBack, playbackState } from './playbackState';
import { hasPassed, rangeWithin, within } from './range';
import { reportTo } from './reportTo';
import { MAX_FAILURES, watchServer } from './serverWatch';
import { trackChoice } from './trackChoice';

const elementOf = <Name extends 'div' | 'video'>(name: Name, className: string) =>
  Object.assign(document.createElement(name), { className });

/** Plays what the properties of its view name, on an element of its own. */
export function createPlayer() {
  const element = elementOf('div', 'player-picture');
  const video = elementOf('video', 'player-video');
  const texts = elementOf('div', 'player-texts');
  element.append(video, texts);

  const changes = createListeners<void>();
  const progress = createListeners<void>();
  let props: NativePlayerViewProps | undefined;
  let state = idle;
  let keeper: PlaceKeeper = {};
  /** The client wants it to stand still, whatever it plays. */
  let isHeld = false;
  /** Whether any data came since the stream was loaded again. */
  let hasReceivedData = false;
  /** It has come to its end. */
  let isOver = false;

  const limits = () => (props ? limitsFor(props.source, keeper) : {});
  const hasAlternatives = () => Boolean(props?.source.alternatives.length);
  const standsStill = () => isHeld || keeper.isPaused === true;

  const stream = createStream(video, texts, {
    keeper: () => keeper,
    onLoaded() {
      if (!standsStill()) begin();
    },
    onChange: update,
    onData() {
      hasReceivedData = true;
      server.noteData();
    },
    // Without another source, keep trying: the video continues once this one can be loaded.
    onPassingFailure: () => server.noteFailure(hasAlternatives() ? MAX_FAILURES : Infinity),
    onFailure(trouble) {
      if (trouble === behindWindow) props?.onBehindLiveWindowError?.();
      else props?.onError?.();
    },
  });

  function reload() {
    hasReceivedData = false;
    if (props) stream.load(inChosenLanguages(props.source, keeper));
  }

  const handleSilence = createPatience({
    getPlace: () => (dateOf(video.currentTime) ?? video.currentTime * 1000) / 1000,
    isLoading: stream.isLoading,
    // The last source may be on a server that accepts requests without answering them.
    mayAbandon: () => hasReceivedData || hasAlternatives(),
    reload,
    abandon: () => stream.fail({ message: 'it has stopped' }),
  });

  const server = watchServer({
    getAddresses: () => props?.source,
    onChange() {
      if (server.isMessageDue()) props?.onInterruption?.();
      update();
    },
    reload,
    abandon: () => stream.fail({ message: 'its server does not deliver it' }),
    onSilence: handleSilence,
  });

  function update() {
    const engine = stream.engine();
    const now = engine ? playbackState(engine, video) : { ...idle, isPaused: standsStill() };
    if (now.isWaiting || stream.isLoading()) server.start();
    else server.stop(!engine && hasAlternatives());
    const hasEnd = !now.isLive || limits().stopAtEnd === true;
    const next = { ...now, isInterrupted: server.isMessageDue(), hasEnd };
    if (equal(next, state)) return;
    state = next;
    changes.notify();
  }

  function dateOf(position: number) {
    // The recording of what was on air has the same clock.
    const hasClock = state.isLive || keeper.seenAt !== undefined;
    const origin = hasClock ? stream.engine()?.getPresentationStartTimeAsDate() : undefined;
    return origin ? origin.getTime() + position * 1000 : undefined;
  }

  function begin() {
    isOver = false;
    // Refused when the video goes away before it has begun, and where a page may not play by itself.
    video.play().catch(() => {});
    update();
  }

  function notePlace() {
    const date = dateOf(video.currentTime);
    keeper.seenAt = date === undefined ? undefined : new Date(date);
    // Whoever pauses falls behind what is on air.
    const isLive = state.isAtLiveEdge && !keeper.isPaused;
    keeper.place = isLive ? 'live' : (keeper.seenAt ?? video.currentTime);
  }

  /** Whoever comes back to a video that has ended sees it anew. */
  function end() {
    isOver = true;
    keeper.place = 0;
    keeper.isPaused = false;
    props?.onEnd?.();
  }

  function jump(position: number) {
    if (!state.isReady) {
      keeper.place = position;
      return;
    }
    const wasOver = isOver;
    video.currentTime = position;
    if (wasOver) begin();
    update();
    notePlace();
    progress.notify();
  }

  const playback: Playback = {
    state: () => state,
    onStateChange: changes.add,
    position: () => video.currentTime,
    range: () =>
      rangeWithin(
        stream.engine()?.seekRange() ?? { start: 0, end: 0 },
        limits(),
        video.currentTime,
        dateOf(0),
      ),
    onProgress: progress.add,
    dateOf,

    play() {
      isHeld = false;
      keeper.isPaused = false;
      if (state.isReady) begin();
      else update();
    },
    pause() {
      keeper.isPaused = true;
      stop();
    },
    seekTo: (position) => jump(within(playback.range(), position)),
    seekToLive() {
      const engine = stream.engine();
      if (engine) jump(engine.seekRange().end);
    },
    ...trackChoice({
      engine: stream.engine,
      view: () => props,
      subtitles: () => state.subtitles,
      keeper: () => keeper,
    }),
  };

  function stop() {
    video.pause();
    update();
  }

  video.addEventListener('timeupdate', () => {
    const engine = stream.engine();
    if (!engine || isOver) return;
    if (isClockPutBack(engine, video)) return reload();
    notePlace();
    progress.notify();
    if (hasPassed(limits(), dateOf(video.currentTime))) {
      stop();
      end();
    }
  });
  video.addEventListener('ended', end);
  // The engine attaches the element again after a media error, which pauses it.
  video.addEventListener('loadstart', () => {
    if (stream.engine() && !standsStill()) begin();
  });
  for (const event of ['play', 'pause', 'waiting', 'canplay']) {
    video.addEventListener(event, update);
  }
  reportTo(() => props ?? {}, playback, video);
  const stopFollowing = onAppStateChange((appState) => {
    if (appState === 'background' && !props?.playInBackground) stop();
  });

  return {
    element,
    playback,

    /** To be told of the properties at each drawing. */
    follow(next: NativePlayerViewProps) {
      const last = props?.source;
      const { source, placeKeeper = keeper } = next;
      const isNew = last?.uri !== source.uri || !equal(last.drm, source.drm);
      props = next;
      if (isNew) {
        // The picture stays for a moment, and must not get further than the place that is noted.
        video.pause();
        if (state.isReady && !isOver) notePlace();
      }
      keeper = placeKeeper;
      keepPlaceOf(source, keeper);
      if (!isNew) return;
      server.stop(source.id === last?.id);
      stream.load(inChosenLanguages(source, keeper));
    },

    hold(isWanted: boolean) {
      isHeld = isWanted;
      if (isWanted) stop();
      else playback.play();
    },

    /** Counts only where there is no place yet. */
    resumeAt(position: number) {
      if (keeper.place === undefined) jump(position);
    },
    jump,

    close() {
      props = undefined;
      // While it goes away, the video returns to its beginning.
      keeper = {};
      server.stop();
      stopFollowing();
      stream.close();
    },
  };
}
