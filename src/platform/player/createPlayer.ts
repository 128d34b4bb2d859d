import equal from 'fast-deep-equal';
import { onAppStateChange } from '../appState';
import { createListeners } from '../listeners';
import { applyChosenLanguages } from './chosenLanguages';
import type { NativePlayerViewProps, ResumeState } from './contract';
import { createStream } from './createStream';
import { type Engine, missingRecordingError } from './engine';
import { createLiveCheck, createReturnRule } from './liveEdge';
import { notifyClient } from './notifyClient';
import type { Playback } from './Playback';
import { getPlaybackState, idleState, isAtLiveEdge, isClockPutBack } from './playbackState';
import { clampToRange, getSeekableRange, hasPassedEnd } from './range';
import { getSeekLimits, updateResumeState } from './resumeState';
import { seekVideo } from './seekVideo';
import { MAX_FAILURES, watchServer } from './serverWatch';
import { createStallHandler } from './stallHandler';
import { createTrackSelection } from './trackSelection';
import { createVideoAnalytics, toMetadata } from './videoAnalytics';

/** Time after which a film is given up if it can't start because segments are missing, in milliseconds. */
const MISSING_START_TIMEOUT_MS = 10_000;
/** The same time for a live stream. It is longer, because new segments keep arriving. */
const MISSING_LIVE_START_TIMEOUT_MS = 30_000;

/**
 * Time after a long interruption for which the player tries to return to the live edge, in milliseconds. When the
 * video continues, the engine may not have loaded the new manifest yet.
 */
const RETURN_TIMEOUT_MS = 15_000;

interface MissingStart {
  /** Time of the first attempt. */
  time: number;
  /** Position of the first attempt, as in the resume state. */
  position: ResumeState['position'];
  /** Position of the next attempt. Undefined if it is the same. */
  next?: number | Date;
}

const elementOf = <Name extends 'div' | 'video'>(name: Name, className: string) =>
  Object.assign(document.createElement(name), { className });

/**
 * Creates a player with its own `<video>` element. `NativePlayerView` displays this element and passes
 * its properties to `setProps`.
 */
export function createPlayer() {
  const element = elementOf('div', 'player-picture');
  const video = elementOf('video', 'player-video');
  const texts = elementOf('div', 'player-texts');
  element.append(video, texts);

  const changes = createListeners<void>();
  const progress = createListeners<void>();
  let props: NativePlayerViewProps | undefined;
  let state = idleState;
  let resumeState: ResumeState = {};
  /** Whether the client has paused the player. The player stays paused when the source changes. */
  let isPausedByClient = false;
  /** Whether any data has arrived since the last reload of the stream. */
  let hasReceivedData = false;
  let hasEnded = false;
  /** Time at which the video began to wait for data. Infinity while it plays or is paused. */
  let waitingSince = Number.POSITIVE_INFINITY;
  /** Describes a stream that can't start because of a missing segment. Undefined once the stream plays. */
  let missingStart: MissingStart | undefined;
  /** Time until which the player tries to return to the live edge. 0 if it doesn't have to return. */
  let returnUntil = 0;
  const analytics = createVideoAnalytics();
  const checkLive = createLiveCheck();
  const shouldReturn = createReturnRule();

  const getLimits = () => (props ? getSeekLimits(props.source, resumeState) : {});
  const hasAlternatives = () => Boolean(props?.source.alternatives.length);
  const shouldBePaused = () => isPausedByClient || resumeState.isPaused === true;

  const stream = createStream(video, texts, {
    getRequestLimiter: () => server.requestLimiter,
    getResumeState() {
      const { next, position } = missingStart ?? {};
      // The client may have chosen another position since the first attempt.
      const isSamePosition = position === resumeState.position;
      return next && isSamePosition ? { ...resumeState, position: next } : resumeState;
    },
    onLoaded() {
      if (!shouldBePaused()) startPlayback();
    },
    onChange: update,
    onData() {
      hasReceivedData = true;
      server.noteData();
    },
    // If there is no other source, retry without a limit.
    onTemporaryFailure: () => server.noteFailure(hasAlternatives() ? MAX_FAILURES : Infinity),
    onMissingStart(error, next) {
      const now = performance.now();
      missingStart = { time: now, position: resumeState.position, ...missingStart, next };
      const isFilm = typeof next === 'number';
      const timeout = isFilm ? MISSING_START_TIMEOUT_MS : MISSING_LIVE_START_TIMEOUT_MS;
      if (now - missingStart.time < timeout) server.noteFailure(Infinity);
      else stream.fail(error);
    },
    onMissingEnd: endNow,
    onFailure(error) {
      if (error === missingRecordingError) props?.onBehindLiveWindowError?.();
      else props?.onError?.();
    },
  });

  function reload() {
    hasReceivedData = false;
    returnUntil = 0;
    if (props) stream.load(applyChosenLanguages(props.source, resumeState));
  }

  /** Loads the same video again at its current position. */
  function reloadInPlace() {
    // Save the position of a film: there is no `timeupdate` after a seek while the video gets no data.
    if (state.isReady && !state.isLive && !hasEnded) savePosition();
    reload();
  }

  const handleStall = createStallHandler({
    getPosition: () => (dateOf(video.currentTime) ?? video.currentTime * 1000) / 1000,
    isLoading: stream.isLoading,
    // If there is no other source and this one hasn't sent any data yet, keep trying: its server may
    // recover.
    canGiveUp: () => hasReceivedData || hasAlternatives(),
    reload: reloadInPlace,
    giveUp: () => stream.fail({ message: 'it has stopped and loading it again did not help' }),
  });

  const server = watchServer({
    getAddresses: () => props?.source,
    onChange() {
      if (server.isMessageDue()) props?.onInterruption?.();
      update();
    },
    reload: reloadInPlace,
    giveUp: () => stream.fail({ message: 'its server does not send any data' }),
    onStall: handleStall,
  });

  function update() {
    const engine = stream.engine();
    const now = engine
      ? getPlaybackState(engine, video)
      : { ...idleState, isPaused: shouldBePaused() };
    if (now.isWaiting || stream.isLoading()) server.start();
    else server.stop(!engine && hasAlternatives());
    if (now.isWaiting && !state.isWaiting) waitingSince = performance.now();
    if (state.isPaused && !now.isPaused) analytics.resume();
    const isContinuing = now.isReady && !now.isWaiting;
    if (isContinuing) missingStart = undefined;
    if (now.isPaused) returnUntil = 0;
    else if (isContinuing) planReturnToLive();
    if (isContinuing || now.isPaused) waitingSince = Number.POSITIVE_INFINITY;
    const hasEnd = !now.isLive || getLimits().stopAtEnd === true;
    const next = { ...now, isInterrupted: server.isMessageDue(), hasEnd };
    if (equal(next, state)) return;
    state = next;
    changes.notify();
  }

  /**
   * Plans the return to the live edge if the video has waited long for data. Called when the video continues.
   */
  function planReturnToLive() {
    // Don't move viewers who watch with a delay.
    if (resumeState.position !== 'live' || !shouldReturn(waitingSince)) return;
    // Don't seek if the video was loaded again: it has started at the live edge.
    if (state.isReady) returnUntil = performance.now() + RETURN_TIMEOUT_MS;
  }

  /** Returns to the live edge if this is planned, as soon as it is possible. Called while the video plays. */
  function returnToLive(engine: Engine) {
    // Don't seek to the end of a stream that has ended: this would end the video.
    if (performance.now() > returnUntil || state.hasEnd || isAtLiveEdge(engine, video)) return;
    const { seekable } = video;
    const { end } = engine.seekRange();
    // Wait until the engine has extended the seekable range. The browser would seek only to its end.
    if (seekable.length > 0 && seekable.end(seekable.length - 1) > end - 1) seek(end);
  }

  function dateOf(position: number) {
    // Whether each position has a broadcast time, as in a live stream and in the recording that
    // replaces it.
    const hasClock = state.isLive || resumeState.airedAt !== undefined;
    const origin = hasClock ? stream.engine()?.getPresentationStartTimeAsDate() : undefined;
    return origin ? origin.getTime() + position * 1000 : undefined;
  }

  function startPlayback() {
    hasEnded = false;
    // Ignore the rejection: the video may be removed before it starts, or the browser may forbid
    // autoplay.
    video.play().catch(() => {});
    update();
  }

  function savePosition() {
    const date = dateOf(video.currentTime);
    resumeState.airedAt = date === undefined ? undefined : new Date(date);
    resumeState.seconds = video.currentTime;
    const isLive = checkLive({
      end: stream.engine()?.seekRange().end ?? 0,
      // If the viewer has paused a live stream, save the position instead of "live", because the stream
      // continues.
      isNearEnd: state.isAtLiveEdge && !resumeState.isPaused,
      isSeeking: video.seeking,
    });
    resumeState.position = isLive ? 'live' : (resumeState.airedAt ?? video.currentTime);
  }

  /**
   * Notifies the client that the video has ended. When the viewer returns to the video later, it starts
   * from the beginning.
   */
  function handleEnd() {
    hasEnded = true;
    resumeState.position = 0;
    resumeState.isPaused = false;
    props?.onEnd?.();
  }

  /** Ends the video before the end of its stream. */
  function endNow() {
    pauseVideo();
    handleEnd();
  }

  function seek(position: number) {
    returnUntil = 0;
    const engine = stream.engine();
    if (!engine) {
      resumeState.position = position;
      return;
    }
    const hadEnded = hasEnded;
    seekVideo(engine, video, position);
    if (hadEnded) startPlayback();
    update();
    savePosition();
    progress.notify();
  }

  const playback: Playback = {
    state: () => state,
    onStateChange: changes.add,
    position: () => video.currentTime,
    range: () =>
      getSeekableRange(
        stream.engine()?.seekRange() ?? { start: 0, end: 0 },
        getLimits(),
        video.currentTime,
        dateOf(0),
      ),
    onProgress: progress.add,
    dateOf,

    play() {
      isPausedByClient = false;
      resumeState.isPaused = false;
      if (state.isReady) startPlayback();
      else update();
    },
    pause() {
      resumeState.isPaused = true;
      pauseVideo();
    },
    seekTo: (position) => seek(clampToRange(playback.range(), position)),
    seekToLive() {
      const engine = stream.engine();
      if (engine) seek(engine.seekRange().end);
    },
    ...createTrackSelection({
      engine: stream.engine,
      view: () => props,
      subtitles: () => state.subtitles,
      getResumeState: () => resumeState,
    }),
  };

  function pauseVideo() {
    video.pause();
    update();
  }

  video.addEventListener('timeupdate', () => {
    const engine = stream.engine();
    if (!engine || hasEnded) return;
    if (isClockPutBack(engine, video)) return reload();
    savePosition();
    progress.notify();
    returnToLive(engine);
    if (hasPassedEnd(getLimits(), dateOf(video.currentTime))) {
      endNow();
    }
  });
  video.addEventListener('playing', () => {
    // Ignore a late event of the previous source.
    if (props && stream.engine()) analytics.measure(video, toMetadata(props.source.config.muxData));
  });
  video.addEventListener('ended', handleEnd);
  // Continue playback when the engine has reset the video element after a media error.
  video.addEventListener('loadstart', () => {
    if (stream.engine() && !shouldBePaused()) startPlayback();
  });
  for (const event of ['play', 'pause', 'waiting', 'canplay']) {
    video.addEventListener(event, update);
  }
  notifyClient(() => props ?? {}, playback, video);
  const removeAppStateListener = onAppStateChange((appState) => {
    if (appState === 'background' && !props?.playInBackground) pauseVideo();
  });

  return {
    element,
    playback,

    /** Applies the view's properties. Has to be called after each render. */
    setProps(next: NativePlayerViewProps) {
      const previousSource = props?.source;
      const { source, resumeState: nextResumeState = resumeState } = next;
      const isNewSource =
        previousSource?.uri !== source.uri || !equal(previousSource.drm, source.drm);
      props = next;
      if (isNewSource) {
        // Pause the previous video: it stays visible until the next one is loaded, but must not play
        // beyond the saved position.
        video.pause();
        if (state.isReady && !hasEnded) savePosition();
      }
      resumeState = nextResumeState;
      updateResumeState(source, resumeState);
      if (!isNewSource) return;
      analytics.setSource(source);
      missingStart = undefined;
      server.reset(source.id === previousSource?.id);
      reload();
    },

    setPaused(isPaused: boolean) {
      isPausedByClient = isPaused;
      if (isPaused) pauseVideo();
      else playback.play();
    },

    /** Seeks to a position in seconds. Does nothing if the resume state already contains a position. */
    resumeAt(position: number) {
      if (resumeState.position === undefined) seek(position);
    },
    seekTo: seek,

    close() {
      props = undefined;
      // Save positions in a new object from now on, not in the client's resume state: the position
      // becomes 0 while the video element is removed.
      resumeState = {};
      server.close();
      removeAppStateListener();
      analytics.close();
      stream.close();
    },
  };
}
