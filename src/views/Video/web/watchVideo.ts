import { noop } from '../../../foundation/values';
import type { NativePlayerViewProps, ResumeState } from '../../../platform/player/contract';
import { ENDING_SECONDS } from '../../../platform/player/notifyClient';
import { hasPassedEnd } from '../../../platform/player/range';
import { MAX_FAILURES, type watchServer } from '../../../platform/player/serverWatch';
import {
  AutoplayOptions,
  ErrorTypes,
  InterceptorTypes,
} from '../../../webPlayer/engine/core/constants';
import type { Player } from '../../../webPlayer/engine/core/Player';
import type { PlayerError } from '../../../webPlayer/engine/core/types';
import type { ListenerProps } from '../../../webPlayer/engine/service/types';
import { isOnAir } from './isOnAir';

interface Options {
  /** As it is drawn by now. */
  view(): NativePlayerViewProps;
  keeper: ResumeState;
  /** The client wants it to stand still, whatever the viewer does. */
  isHeld(): boolean;
  /** The picture is there, and other things may be loaded. */
  onFirstPicture(): void;
  server: ReturnType<typeof watchServer>;
}

/** Tells the client what happens to a video, keeps its place, and helps it over breaks of the network. */
export function watchVideo(player: Player, options: Options) {
  const { view, keeper, isHeld, server } = options;
  let isReady = false;
  let hasBegun = false;
  let isWaiting = false;
  let isOver = false;
  let isAboutToEnd = false;
  let playbackRate: number | undefined;
  /** Where it broke off last, in milliseconds. */
  let brokenAt = Number.NEGATIVE_INFINITY;
  let failure = 'its server does not answer';

  /** Whether a past programme ended at or before this time of the stream, in seconds. */
  const hasEndedBy = (time: number) =>
    hasPassedEnd(
      view().source.limitedSeekableRange,
      player.getHandler().timeToDate(time)?.getTime(),
    );

  const timeNow = () =>
    player
      .getServices()
      .interceptors.runInterceptors(
        InterceptorTypes.STREAM_TIME_TO_CONTENT_TIME,
        player.getCurrentTime(),
      );

  function notePlace() {
    if (!isReady || isOver) return;
    // The recording of what was on air has the same clock.
    const hasClock = player.getIsLive() || keeper.airedAt !== undefined;
    keeper.airedAt = hasClock ? player.getHandler().timeToDate(player.getCurrentTime()) : undefined;
    // Whoever pauses falls behind what is on air.
    const isLive = isOnAir(player) && !keeper.isPaused;
    keeper.position = isLive ? 'live' : (keeper.airedAt ?? timeNow());
  }

  /** Whoever comes back to a video that has ended sees it anew. */
  function end() {
    isOver = true;
    Object.assign(keeper, { position: 0, isPaused: false });
    view().onEnd?.();
  }

  function followPause() {
    const isPaused = player.getIsPaused();
    if (!isReady) return;
    if (!isHeld() && !isOver) keeper.isPaused = isPaused;
    const rate = isPaused ? 0 : 1;
    if (rate === playbackRate) return;
    playbackRate = rate;
    view().onPlaybackRateChange?.({ playbackRate });
  }

  function fail() {
    player.unload();
    console.warn(`The video cannot be played: ${failure}`);
    view().onError?.();
  }

  function reload() {
    const request = player.createResumeRequest();
    const autoplay = isHeld() || keeper.isPaused ? AutoplayOptions.NO : AutoplayOptions.YES;
    // Another failure is told as an event.
    if (request) player.reload({ ...request, autoplay }).catch(noop);
  }

  function handleError({ type, message }: PlayerError) {
    if (type === ErrorTypes.AUTO_PLAY_FAILURE) return;
    const place = keeper.airedAt?.getTime() ?? 1000 * player.getCurrentTime();
    // A video that fails again before it is ready may come too early after a break of the network.
    const isWorthRetrying = !isReady || Math.abs(place - brokenAt) > 1000;
    isReady = false;
    brokenAt = place;
    failure = message;
    server.noteFailure(hasBegun && isWorthRetrying ? MAX_FAILURES : 1);
  }

  const listenerProps: ListenerProps = {
    onReady() {
      server.stop();
      if (hasEndedBy(player.getSeekableRange().start)) {
        player.unload();
        view().onBehindLiveWindowError?.();
        return;
      }
      isReady = true;
      isWaiting = false;
      // A recording may have taken the place of what was on air.
      if (keeper.position === 'live' && keeper.airedAt && !player.getIsLive()) {
        player.seekTo(keeper.airedAt);
      }
      view().onLoad?.();
      view().onReadyForDisplay?.();
      followPause();
      if (!hasBegun) options.onFirstPicture();
      hasBegun = true;
    },
    setLoading(isLoading) {
      if (isLoading === isWaiting) return;
      isWaiting = isLoading;
      if (isLoading) server.start();
      // A failure ends the wait, too, and is reported after that.
      else queueMicrotask(() => isReady && !isWaiting && server.stop());
      if (!isReady) return;
      view().onBuffer?.();
      if (!isLoading) view().onReadyForDisplay?.();
    },
    onTimeUpdate(time) {
      if (!isReady || isOver) return;
      notePlace();
      view().onProgress?.({ currentTime: time });
      const isClosing = !player.getIsLive() && player.getDuration() - time <= ENDING_SECONDS;
      if (isClosing !== isAboutToEnd) {
        isAboutToEnd = isClosing;
        view().onVideoAboutToEnd?.({ isAboutToEnd });
      }
      if (hasPassedEnd(view().source.limitedSeekableRange, keeper.airedAt?.getTime())) {
        player.pause();
        end();
      }
    },
    onVideoEnded: end,
  };

  const listeners = player.createSubscriptionContext();
  // A failure pauses, too, and is told after that.
  listeners.on(['PLAY', 'PAUSE'], () => queueMicrotask(followPause));
  listeners.on('ERROR', (_, error) => handleError(error));
  listeners.on('SEEKING', () => {
    if (isOver) player.play().catch(noop);
    isOver = false;
    notePlace();
    // Who jumps and leaves at once finds the place again, too.
    if (isReady) view().onProgress?.({ currentTime: timeNow() });
  });
  return {
    listenerProps,
    isReady: () => isReady,
    reload,
    fail,
    /** It makes room for another one, or for nothing. */
    end() {
      notePlace();
      isReady = false;
      listeners.unsubscribe();
    },
  };
}
