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
   * Last known position in the video, or undefined at the live edge. Until the video has loaded, this
   * is the position at which it will start.
   */
  private lastPosition?: number | Date;
  /** Target of a seek that the handler hasn't finished yet, in seconds. */
  private seekTarget?: number;

  constructor(
    private readonly player: Player,
    private readonly playback: Playback,
  ) {}

  /**
   * Forgets the position of the previous video. `startFrom` is the start position of the next video.
   */
  reset(startFrom?: number | Date) {
    this.lastPosition = startFrom;
    this.seekTarget = undefined;
  }

  /**
   * Stores the current position. Keeps the previous one while no media is loaded: after a failure, the
   * engine may have removed the media already, and would report the position 0.
   */
  update() {
    if (!this.canSeek()) return;
    const { handler } = this.playback;
    const time = handler.getCurrentTime();
    const { liveToleranceSeconds } = this.player.getConfig();
    const isAtLiveEdge = time > this.player.getSeekableRange().end - liveToleranceSeconds;
    // Store no position at the live edge, so that a reloaded live stream starts at the live edge again.
    const liveTime = isAtLiveEdge ? undefined : handler.timeToDate(time);
    this.lastPosition = handler.getIsLive() ? liveTime : time;
  }

  /** Returns the position at which the video has to start when it is reloaded. */
  getStartPosition() {
    // Update the position even if the video is paused: a viewer who paused at the live edge is behind
    // it by now.
    this.update();
    return this.lastPosition;
  }

  getCurrentTime() {
    const { handler, hasFailed, state } = this.playback;
    const time = handler.getCurrentTime();
    const isLoaded = !hasFailed && (time > 0 || state.hasLoaded);
    return isLoaded || typeof this.lastPosition !== 'number' ? time : this.lastPosition;
  }

  async seekTo(position: number | Date) {
    const { handler, mediaInfo } = this.playback;
    if (!mediaInfo || Number.isNaN(Number(position))) return;
    // For live streams, 0 means the live edge: seek forwards as far as possible.
    if (this.canSeek() && position === 0 && handler.getIsLive()) {
      await this.nudge(this.player.getSeekableRange().end);
    } else if (this.canSeek()) {
      await this.seekHandlerTo(this.clampToSeekableRange(handler.positionToTime(position)));
    } else {
      this.lastPosition = position;
      this.player.emit(EventTypes.TIME_UPDATE);
      // Don't seek after a failure: `play` reloads the video at the stored position. Before the video
      // has loaded, pass dates on unchanged: they can't be converted to seconds yet.
      if (!this.playback.hasFailed) await handler.seekTo(position);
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
    await this.playback.handler.seekTo(target || BEGINNING);
    if (this.seekTarget === target) this.seekTarget = undefined;
  }

  private clampToSeekableRange(time: number) {
    const { start, end } = this.player.getSeekableRange();
    // Don't limit the time while the handler doesn't know the seekable range. The range then ends at 0.
    return end > 0 ? clamp(time, start, end) : time;
  }
}
