import type { Subject } from 'rxjs';
import { EventTypes } from '../core/events';
import type { Player } from '../core/Player';
import type { TimedMetadataBatch, TimedMetadataFrame } from './types';

/** Holds frames back until the picture comes to where they belong. A seek leaves out what it skips. */
export class TimedMetadataEventScheduler {
  private batches: (TimedMetadataBatch & { startTime: number })[] = [];
  /** The frames before it have had their time. */
  private reached = 0;
  private readonly subscription;

  constructor(
    private readonly player: Player,
    private readonly frames: Subject<TimedMetadataBatch>,
  ) {
    this.subscription = player.createSubscriptionContext();
    this.subscription.on(EventTypes.TIME_UPDATE, () => this.advance());
    this.subscription.on(EventTypes.SEEKING, (_, { seekingTo }) => {
      this.reached = seekingTo;
    });
    this.subscription.on(EventTypes.HANDLER_DESTROYING, () => {
      this.batches = [];
      this.reached = 0;
    });
  }

  addTimedMetadataFrames(startTime: number, data: TimedMetadataFrame[]) {
    this.batches.push({ startTime, data });
  }

  destroy() {
    this.subscription.unsubscribe();
    this.batches = [];
  }

  private advance() {
    const [from, to] = [this.reached, this.player.getCurrentTime()];
    if (to <= from) return;
    this.reached = to;
    // Nobody comes back to what has left a live stream.
    const { start } = this.player.getSeekableRange();
    this.batches = this.batches.filter(({ startTime }) => startTime >= start);
    for (const { startTime, data } of this.batches) {
      if (startTime >= from && startTime < to) this.frames.next({ data });
    }
  }
}
