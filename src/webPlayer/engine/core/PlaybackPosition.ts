import { createLiveCheck, MAX_LIVE_DELAY_SECONDS } from '../../../platform/player/liveEdge';
import { BEGINNING, ReadyStates } from './constants';
import { EventTypes } from './events';
import type { Playback } from './Playback';
import type { Player } from './Player';
import { clamp } from './tools';

const shift = (position: number | Date, seconds: number) =>
  position instanceof Date
    ? new Date(position.getTime() + seconds * 1000)
    : Math.max(position + seconds, BEGINNING);

/**
 * Keeps the viewer's position in a video and seeks to other positions. Before the video has loaded, a
 * seek changes its start position.
 */
export class PlaybackPosition {
  /**
   * Last known position in the video. Until the video has loaded, this is the position at which it will
   * start, or undefined for its beginning or the live edge. After a failure, the viewer can still change
   * it.
   */
  private lastPosition?: number | Date;
  /** Whether the viewer watched the latest part of a live stream when the position was last stored. */
  private wasWatchingLive = false;
  private checkLive = createLiveCheck();
  /** Target of a seek that the handler hasn't finished yet, in seconds. */
  private seekTarget?: number;

  constructor(
    private readonly player: Player,
    private readonly playback: Playback,
  ) {}

  /**
   * Whether the viewer watches the latest part of a live stream. Stays true while the video waits for
   * data, although the live stream continues. False while the video is paused, and if the stream has ended.
   */
  get isWatchingLive() {
    return this.wasWatchingLive && this.playback.handler.getIsLive();
  }

  /**
   * Forgets the position of the previous video. `startFrom` is the start position of the next video.
   */
  reset(startFrom?: number | Date) {
    this.lastPosition = startFrom;
    this.wasWatchingLive = startFrom === undefined;
    this.checkLive = createLiveCheck();
    this.seekTarget = undefined;
  }

  /**
   * Stores the current position. Keeps the previous one until the first frame has loaded, because the
   * engine may not have moved to the start position yet. Also keeps it after a failure: the engine may
   * have removed the media already, and would report the position 0.
   */
  update() {
    const { handler, state } = this.playback;
    if (!this.canSeek() || !state.hasLoaded) return;
    this.store(this.seekTarget ?? handler.getCurrentTime());
  }

  /** Stores a position in seconds. `isSeeking` means that the viewer has just chosen it. */
  private store(time: number, isSeeking = false) {
    const { handler, state } = this.playback;
    // Store a date for live streams: their seconds can change when the video is reloaded.
    this.lastPosition = handler.getIsLive() ? handler.timeToDate(time) : time;
    if (state.isWaiting && !isSeeking) return;
    const { end } = handler.getSeekableRange();
    const isNearEnd = end - time <= MAX_LIVE_DELAY_SECONDS;
    const isPlayingLive = handler.getIsLive() && !state.isPaused && isNearEnd;
    this.wasWatchingLive = this.checkLive({ end, isNearEnd: isPlayingLive, isSeeking });
  }

  /** Whether the video displays the latest part of a live stream, or waits for its data. */
  isAtLiveEdge() {
    const { handler } = this.playback;
    // Use the range of the handler: that of the player may end earlier, with a past programme.
    const delay = handler.getSeekableRange().end - handler.getCurrentTime();
    const isNearEnd = delay <= this.player.getConfig().liveToleranceSeconds;
    return handler.getIsLive() && (isNearEnd || this.isWatchingLive);
  }

  /** Returns the position at which the video has to start when it is reloaded. */
  getStartPosition() {
    // Update the position even if the video is paused: a viewer who paused at the live edge is behind
    // it by now.
    this.update();
    const { hasFailed, state } = this.playback;
    // If the player doesn't reload the video after a failure, the failure has paused it, not the viewer.
    const isPaused =
      state.isPaused && (!hasFailed || this.player.getConfig().isReloadedAfterFailure);
    return this.isWatchingLive && !isPaused ? undefined : this.lastPosition;
  }

  getCurrentTime() {
    const { handler, hasFailed, state } = this.playback;
    const time = handler.getCurrentTime();
    const isLoaded = !hasFailed && (time > 0 || state.hasLoaded);
    if (isLoaded || this.lastPosition === undefined) return time;
    // A date can only be converted while the handler knows the dates of the stream.
    return handler.positionToTime(this.lastPosition) || time;
  }

  async seekTo(position: number | Date) {
    const { handler, hasFailed, mediaInfo } = this.playback;
    if (!mediaInfo || Number.isNaN(Number(position))) return;
    // For live streams, 0 means the live edge: seek forwards as far as possible.
    if (this.canSeek() && position === 0 && handler.getIsLive()) {
      await this.nudge(this.player.getSeekableRange().end);
    } else if (this.canSeek()) {
      await this.seekHandlerTo(this.clampToSeekableRange(handler.positionToTime(position)));
    } else {
      // After a failure, second 0 of a live stream may be a different moment when it is reloaded.
      if (hasFailed && typeof position === 'number') {
        this.store(handler.positionToTime(position), true);
      } else this.reset(position);
      this.player.emit(EventTypes.TIME_UPDATE);
      // Don't seek after a failure: `play` reloads the video at the stored position. Before the video
      // has loaded, pass dates on unchanged: they can't be converted to seconds yet.
      if (!hasFailed) await handler.seekTo(position);
    }
  }

  async nudge(seconds: number) {
    if (!this.canSeek()) {
      // Move the stored position while the handler can't seek. Undefined and 0 can't be moved: they may
      // stand for the live edge, whose time isn't known yet.
      if (this.lastPosition) await this.seekTo(shift(this.lastPosition, seconds));
      return;
    }
    const time = this.seekTarget ?? this.getCurrentTime();
    const target = this.clampToSeekableRange(time + seconds);
    // Don't seek in the opposite direction: from a position after the end of the seekable range,
    // skipping forwards would move the video back.
    if ((target - time) * seconds > 0) await this.seekHandlerTo(target);
  }

  /**
   * Whether the handler can seek: the metadata of the video has loaded, and the video hasn't failed.
   */
  private canSeek() {
    const { handler, hasFailed } = this.playback;
    return !hasFailed && handler.getReadyState() !== ReadyStates.HAVE_NOTHING;
  }

  /**
   * Seeks to a time in seconds. While this seek is pending, `nudge` skips from `target` instead of the
   * current time.
   */
  private async seekHandlerTo(target: number) {
    if (Number.isNaN(target)) return;
    this.seekTarget = target;
    this.store(target, true);
    await this.playback.handler.seekTo(target || BEGINNING);
    if (this.seekTarget === target) this.seekTarget = undefined;
  }

  private clampToSeekableRange(time: number) {
    const { start, end } = this.player.getSeekableRange();
    // Don't limit the time while the handler doesn't know the seekable range. The range then ends at 0.
    return end > 0 ? clamp(time, start, end) : time;
  }
}
