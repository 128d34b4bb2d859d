import { isPlaystation4 } from '../../../foundation/identity';
import { noop } from '../../../foundation/values';
import type { NativePlayerViewProps, ResumeState } from '../../../platform/player/contract';
import { createReturnRule, MAX_LIVE_DELAY_SECONDS } from '../../../platform/player/liveEdge';
import { createEndingReporter } from '../../../platform/player/notifyClient';
import { hasPassedEnd } from '../../../platform/player/range';
import { getRecordingStart } from '../../../platform/player/resumeState';
import { MAX_FAILURES, type watchServer } from '../../../platform/player/serverWatch';
import { ErrorTypes, InterceptorTypes } from '../../../webPlayer/engine/core/constants';
import type { Player } from '../../../webPlayer/engine/core/Player';
import type { PlayerError } from '../../../webPlayer/engine/core/types';
import type { ListenerProps } from '../../../webPlayer/engine/service/types';

/**
 * Number of consecutive failures after which the player gives up the only stream of a video although its
 * server fails. The player has then tried to load the video for about two minutes.
 */
const MAX_SERVER_FAILURES = 12;

interface Options {
  /** Returns the latest properties, whose callbacks may change with each render. */
  view(): NativePlayerViewProps;
  resumeState: ResumeState;
  /** Whether the client has paused the player. This doesn't count as a pause by the viewer. */
  isPausedByClient(): boolean;
  onFirstFrame(): void;
  /** Called when a paused video continues. */
  onResume(): void;
  /** Called whenever the video begins to play, also after a pause and after a reload. */
  onPlaying(): void;
  serverWatch: ReturnType<typeof watchServer>;
}

/**
 * Listens to the events of a video in the web player. Calls the client's callbacks, saves the position,
 * and reports errors to `serverWatch`, which loads the video again or decides that it can't be played.
 */
export function followVideo(player: Player, options: Options) {
  const { view, resumeState, isPausedByClient, serverWatch } = options;
  let isReady = false;
  let hasStarted = false;
  let isWaiting = false;
  /** Time at which the video began to wait for data. Undefined while it doesn't wait. */
  let waitingSince: number | undefined;
  const shouldReturn = createReturnRule();
  /** Whether the video will continue at the live edge as soon as the player knows where this is. */
  let isReturningToLive = false;
  let hasEnded = false;
  let playbackRate: number | undefined;
  /** Position in the video at which the latest error occurred, in milliseconds. */
  let lastErrorPosition = Number.NEGATIVE_INFINITY;
  let errorMessage = 'its server does not answer';

  const ending = createEndingReporter(view);
  function updateEnding(time: number) {
    if (!player.getIsLive()) ending.update(time, player.getDuration());
  }

  /** Whether a position in the stream, in seconds, is after the end of the selected past programme. */
  const isPastEndAt = (time: number) =>
    hasPassedEnd(
      view().source.limitedSeekableRange,
      player.getHandler().timeToDate(time)?.getTime(),
    );

  const getContentTime = () =>
    player
      .getServices()
      .interceptors.runInterceptors(
        InterceptorTypes.STREAM_TIME_TO_CONTENT_TIME,
        player.getCurrentTime(),
      );

  /**
   * Saves the position at which the player would load the video again. The viewer may have changed it
   * before the video has started or after it has failed.
   */
  function saveStartPosition() {
    const { startFrom } = player.createResumeRequest() ?? {};
    if (startFrom === undefined) {
      if (player.getIsLive()) resumeState.position = 'live';
      return;
    }
    const toDate = (time: number) => resumeState.airedAt && player.getHandler().timeToDate(time);
    const date = startFrom instanceof Date ? startFrom : toDate(startFrom);
    if (date) resumeState.airedAt = date;
    resumeState.position = date ?? getContentTime();
  }

  function savePosition() {
    if (hasEnded) return;
    if (!isReady) return saveStartPosition();
    // Whether each position has a date and time. This is the case for live streams, and for a recording
    // that has replaced a live stream.
    const hasClock = player.getIsLive() || resumeState.airedAt !== undefined;
    resumeState.airedAt = hasClock
      ? player.getHandler().timeToDate(player.getCurrentTime())
      : undefined;
    resumeState.seconds = player.getCurrentTime();
    // While the video is paused, save the time instead of "live", because the live stream continues.
    const isLive = player.getIsAtLiveEdge() && !resumeState.isPaused;
    resumeState.position = isLive ? 'live' : (resumeState.airedAt ?? getContentTime());
  }

  /**
   * Handles the end of the video. A viewer who returns to the video later sees it from the beginning.
   */
  function handleEnd() {
    hasEnded = true;
    Object.assign(resumeState, { position: 0, isPaused: false });
    view().onEnd?.();
  }

  function handlePauseChange() {
    const isPaused = player.getIsPaused();
    if (!isPausedByClient() && !hasEnded) resumeState.isPaused = isPaused;
    // Save the time instead of "live": a viewer who has paused during an interruption stays there.
    if (isPaused && isReady) savePosition();
    if (isPaused) isReturningToLive = false;
    if (!isReady) return;
    const rate = isPaused ? 0 : 1;
    if (rate === playbackRate) return;
    if (playbackRate === 0) options.onResume();
    playbackRate = rate;
    view().onPlaybackRateChange?.({ playbackRate });
  }

  /**
   * Saves the position and stops following the video. Call this before the video is replaced or removed,
   * because the player then pauses and forgets its position.
   */
  function stop() {
    savePosition();
    isReady = false;
    listeners.unsubscribe();
  }

  function fail() {
    stop();
    player.unload();
    console.warn(`The video cannot be played: ${errorMessage}`);
    view().onError?.();
  }

  function reload() {
    // The viewer may have jumped to another position since the video has failed.
    savePosition();
    const request = player.createResumeRequest();
    if (!request) return;
    isReady = false;
    // Ignore the rejection: the player also reports the failure as an event.
    player.reload(request).catch(noop);
  }

  /**
   * Returns to the live edge if the viewer has watched live and then waited long for data. Call this when
   * the video continues.
   */
  async function returnToLive() {
    if (!player.getIsWatchingLive() || player.getIsPaused()) return;
    if (waitingSince === undefined || !shouldReturn(waitingSince)) return;
    const handler = player.getHandler();
    // Don't seek if the video was loaded again at the live edge.
    const delay = handler.getSeekableRange().end - player.getCurrentTime();
    if (delay <= MAX_LIVE_DELAY_SECONDS) return;
    isReturningToLive = true;
    await handler.updateLiveEdge();
    // For live streams, 0 means the live edge.
    if (isReturningToLive && isReady && player.getIsLive()) player.seekTo(0);
    isReturningToLive = false;
  }

  function handleWaitStart() {
    // Don't count the wait after a seek. Otherwise, the player would seek to the live edge again and again
    // if the server is slow.
    waitingSince ??= player.getIsSeeking() ? Number.POSITIVE_INFINITY : performance.now();
    serverWatch.start();
  }

  /** Called when the video continues or is paused, and also after an error. */
  function handleWaitEnd() {
    if (!isReady || isWaiting) return;
    serverWatch.stop();
    returnToLive();
    waitingSince = undefined;
  }

  function handleError({ type, message }: PlayerError) {
    if (type === ErrorTypes.AUTO_PLAY_FAILURE) return;
    const position = resumeState.airedAt?.getTime() ?? 1000 * player.getCurrentTime();
    // Don't retry a video that was loaded again after an error and has now failed at the same position.
    const shouldRetry = !isReady || Math.abs(position - lastErrorPosition) > 1000;
    isReady = false;
    lastErrorPosition = position;
    errorMessage = message;
    // If there is no other stream, give the server more time to recover.
    const isWaitingForServer =
      serverWatch.requestLimiter.isServerFailing() && view().source.alternatives.length === 0;
    const limit = hasStarted && shouldRetry ? MAX_FAILURES : 1;
    serverWatch.noteFailure(isWaitingForServer ? MAX_SERVER_FAILURES : limit);
  }

  const listenerProps: ListenerProps = {
    onReady() {
      serverWatch.stop();
      if (isPastEndAt(player.getSeekableRange().start)) {
        stop();
        player.unload();
        view().onBehindLiveWindowError?.();
        return;
      }
      isReady = true;
      isWaiting = false;
      ending.reset();
      // If a recording has replaced the live stream in the meantime, continue at the moment that the
      // viewer saw last.
      const start = getRecordingStart(resumeState, {
        recordedAt: player.getStartDate(),
        end: player.getSeekableRange().end,
      });
      // Don't seek to a date at which the player has already started.
      if (start !== undefined && start !== resumeState.position && !player.getIsLive()) {
        player.seekTo(start);
      }
      // On PlayStation 4, films start at their beginning. Seek to the position now.
      if (isPlaystation4 && typeof resumeState.position === 'number') {
        player.seekTo(resumeState.position);
      }
      view().onLoad?.();
      view().onReadyForDisplay?.();
      handlePauseChange();
      if (hasStarted) returnToLive();
      else options.onFirstFrame();
      hasStarted = true;
      waitingSince = undefined;
    },
    setLoading(isLoading) {
      if (isLoading === isWaiting) return;
      isWaiting = isLoading;
      if (isLoading) handleWaitStart();
      // Wait a moment to find out whether an error has ended the wait: the player reports the error after
      // this event.
      else queueMicrotask(handleWaitEnd);
      if (!isReady) return;
      view().onBuffer?.();
      if (!isLoading) view().onReadyForDisplay?.();
    },
    onTimeUpdate(time) {
      if (!isReady || hasEnded) return;
      savePosition();
      view().onProgress?.({ currentTime: time });
      updateEnding(time);
      if (hasPassedEnd(view().source.limitedSeekableRange, resumeState.airedAt?.getTime())) {
        player.pause();
        handleEnd();
      }
    },
    onVideoEnded: handleEnd,
  };

  const listeners = player.createSubscriptionContext();
  // Wait a moment, because an error also pauses the video. Such a pause doesn't count as a pause by the
  // viewer.
  listeners.on(['PLAY', 'PAUSE'], () => queueMicrotask(handlePauseChange));
  listeners.on('PLAYING', options.onPlaying);
  listeners.on('ERROR', (_, error) => handleError(error));
  listeners.on('SEEKING', () => {
    if (hasEnded) player.play().catch(noop);
    hasEnded = false;
    const { airedAt } = resumeState;
    savePosition();
    // Don't move viewers who have jumped back in the meantime.
    if (Number(resumeState.airedAt) < Number(airedAt)) isReturningToLive = false;
    // Report the new position immediately, so that it is saved even if the viewer leaves at once.
    if (!isReady) return;
    const currentTime = getContentTime();
    view().onProgress?.({ currentTime });
    updateEnding(currentTime);
  });
  return {
    listenerProps,
    isReady: () => isReady,
    reload,
    fail,
    stop,
  };
}
