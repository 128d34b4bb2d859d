import { BEGINNING, ReadyStates } from './constants';
import { EventTypes } from './events';
import type { Playback } from './Playback';
import type { Player } from './Player';
import { clamp } from './tools';

const moved = (place: number | Date, seconds: number) =>
  place instanceof Date
    ? new Date(place.getTime() + seconds * 1000)
    : Math.max(place + seconds, BEGINNING);

/** Where the viewer is in a video, and the ways to another place in it. */
export class Place {
  /** Where the viewer was seen last, or wants to be once there is something to see. */
  private known?: number | Date;
  /** Where a seek leads that the handler has not made yet. */
  private target?: number;

  constructor(
    private readonly player: Player,
    private readonly playback: Playback,
  ) {}

  /** Of another video, or of none. */
  reset(startFrom?: number | Date) {
    this.known = startFrom;
    this.target = undefined;
  }

  /** Engines may empty their element before they tell that they failed. */
  remember() {
    if (!this.isOpen()) return;
    const { handler } = this.playback;
    const time = handler.getCurrentTime();
    const { liveToleranceSeconds } = this.player.getConfig();
    const isOnAir = time > this.player.getSeekableRange().end - liveToleranceSeconds;
    // Without a place, a live stream begins with what is on air then.
    const liveTime = isOnAir ? undefined : handler.timeToDate(time);
    this.known = handler.getIsLive() ? liveTime : time;
  }

  /** Where the video has to start from to go on here. */
  getStart() {
    // A live stream goes on while the viewer pauses.
    this.remember();
    return this.known;
  }

  getCurrentTime() {
    const { handler, hasFailed, standing } = this.playback;
    const time = handler.getCurrentTime();
    const isThere = !hasFailed && (time > 0 || standing.hasLoaded);
    return isThere || typeof this.known !== 'number' ? time : this.known;
  }

  async seekTo(position: number | Date) {
    const { handler, mediaInfo } = this.playback;
    if (!mediaInfo || Number.isNaN(Number(position))) return;
    // As far on as it goes.
    if (this.isOpen() && position === 0 && handler.getIsLive()) {
      await this.nudge(this.player.getSeekableRange().end);
    } else if (this.isOpen()) {
      await this.goTo(this.withinRange(handler.positionToTime(position)));
    } else {
      this.known = position;
      this.player.emit(EventTypes.TIME_UPDATE);
      // Only a stream that is there tells where a date is, and whether it is live.
      if (!this.playback.hasFailed) await handler.seekTo(position);
    }
  }

  async nudge(seconds: number) {
    if (!this.isOpen()) {
      // From nowhere, one would come to the oldest that there is of a live stream.
      if (this.known) await this.seekTo(moved(this.known, seconds));
      return;
    }
    const time = this.target ?? this.getCurrentTime();
    const target = this.withinRange(time + seconds);
    // A viewer beyond the end of the range would be thrown back by a step forward.
    if ((target - time) * seconds > 0) await this.goTo(target);
  }

  /** The handler knows its video, and can go anywhere in it. */
  private isOpen() {
    const { handler, hasFailed } = this.playback;
    return !hasFailed && handler.getReadyState() !== ReadyStates.HAVE_NOTHING;
  }

  /** The next step may come before the handler has made this one, and counts from there. */
  private async goTo(target: number) {
    if (Number.isNaN(target)) return;
    this.target = target;
    await this.playback.handler.seekTo(target || BEGINNING);
    if (this.target === target) this.target = undefined;
  }

  private withinRange(time: number) {
    const { start, end } = this.player.getSeekableRange();
    // It is not known yet while it ends at 0.
    return end > 0 ? clamp(time, start, end) : time;
  }
}
