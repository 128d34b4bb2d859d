import { EventTypes } from '../../events';
import type { Player } from '../../Player';
import { perVideo } from '../perVideo';
import { AdvertisingPluginBase } from './AdvertisingPluginBase';
import { type CuePoint, findAdvert, getBreakEnd, type ScheduledBreak } from './breaks';

export interface ScheduleConfig {
  /** Advertisement breaks of the videos for which `setSchedule` isn't called. */
  schedule?: ScheduledBreak[];
}

/**
 * Base class of the plugins for streams that already contain their advertisements. `setSchedule` sets
 * the times of the advertisement breaks.
 */
export class ScheduledAdvertisingPlugin extends AdvertisingPluginBase {
  private readonly video;
  protected currentAdvert: ReturnType<typeof findAdvert>;

  constructor(player: Player, { schedule = [] }: ScheduleConfig = {}) {
    super(player);
    this.video = perVideo(player, () => ({ schedule, played: new Set<ScheduledBreak>() }));
    player
      .createSubscriptionContext()
      .on([EventTypes.LOADED_DATA, EventTypes.TIME_UPDATE, EventTypes.ENDED], () => this.update());
  }

  /** Sets the advertisement breaks of the current video, which replace the configured breaks. */
  setSchedule(schedule: ScheduledBreak[]) {
    this.video.set({ schedule, played: new Set() });
    this.update();
  }

  /**
   * Returns the advertisement breaks. They are available before the video has loaded, because its start
   * position may depend on them.
   */
  override getCuePoints(): CuePoint[] {
    const { schedule, played } = this.video.get();
    return schedule.map((one) => ({
      start: one.start,
      end: getBreakEnd(one),
      played: played.has(one),
    }));
  }

  private update() {
    const { player } = this;
    const { schedule, played } = this.video.get();
    this.currentAdvert = player.getHasEnded()
      ? undefined
      : findAdvert(player.getCurrentTime(), schedule);
    // Mark a break as played only if the viewer has seen it, not if a seek has skipped it.
    const isVisible = player.getIsPlaying() && !player.getIsSeeking();
    if (this.currentAdvert && isVisible) played.add(this.currentAdvert.scheduled);
    this.breakStatus = this.currentAdvert?.status;
    const clickThroughUrl = this.currentAdvert?.advert.clickThroughUrl;
    this.updateState({
      cuePoints: this.getCuePoints(),
      isPlayingBreak: this.currentAdvert !== undefined,
      isPlayingClickableBreak: clickThroughUrl !== undefined,
      clickThroughUrl,
      isAdSkippable: this.breakStatus?.whenSkippable === 0,
    });
  }

  protected override reset() {
    this.currentAdvert = undefined;
    super.reset();
  }
}
