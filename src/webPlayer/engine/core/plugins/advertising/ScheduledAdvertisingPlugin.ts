import { EventTypes } from '../../events';
import type { Player } from '../../Player';
import { perVideo } from '../perVideo';
import { AdvertisingPluginBase } from './AdvertisingPluginBase';
import { advertAt, type CuePoint, endOf, type ScheduledBreak } from './breaks';

export interface ScheduleConfig {
  /** For each video that gets no schedule of its own. */
  schedule?: ScheduledBreak[];
}

/** Finds its way by a schedule through a stream that has the advertisements in it. */
export class ScheduledAdvertisingPlugin extends AdvertisingPluginBase {
  private readonly video;
  protected current: ReturnType<typeof advertAt>;

  constructor(player: Player, { schedule = [] }: ScheduleConfig = {}) {
    super(player);
    this.video = perVideo(player, () => ({ schedule, played: new Set<ScheduledBreak>() }));
    player
      .createSubscriptionContext()
      .on([EventTypes.LOADED_DATA, EventTypes.TIME_UPDATE, EventTypes.ENDED], () => this.follow());
  }

  /** For the video that is loaded. */
  setSchedule(schedule: ScheduledBreak[]) {
    this.video.set({ schedule, played: new Set() });
    this.follow();
  }

  /** They are known before the video is: it may have to begin after a break. */
  override getCuePoints(): CuePoint[] {
    const { schedule, played } = this.video.get();
    return schedule.map((one) => ({ start: one.start, end: endOf(one), played: played.has(one) }));
  }

  private follow() {
    const { player } = this;
    const { schedule, played } = this.video.get();
    this.current = player.getHasEnded() ? undefined : advertAt(player.getCurrentTime(), schedule);
    // One that is only passed on the way to another place is not shown.
    const isShown = player.getIsPlaying() && !player.getIsSeeking();
    if (this.current && isShown) played.add(this.current.scheduled);
    this.breakStatus = this.current?.status;
    const clickThroughUrl = this.current?.advert.clickThroughUrl;
    this.change({
      cuePoints: this.getCuePoints(),
      isPlayingBreak: this.current !== undefined,
      isPlayingClickableBreak: clickThroughUrl !== undefined,
      clickThroughUrl,
      isAdSkippable: this.breakStatus?.whenSkippable === 0,
    });
  }

  protected override rest() {
    this.current = undefined;
    super.rest();
  }
}
