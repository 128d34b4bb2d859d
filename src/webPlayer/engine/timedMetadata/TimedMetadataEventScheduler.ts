import type { Subject } from 'rxjs';
import { EventTypes } from '../core/events';
import type { Player } from '../core/Player';
import type { TimedMetadataBatch, TimedMetadataFrame } from './types';

/**
 * Delays metadata until the video reaches the time to which the metadata belongs. Metadata that the
 * viewer skips with a seek isn't emitted.
 */
export class TimedMetadataEventScheduler {
  private batches: (TimedMetadataBatch & { startTime: number })[] = [];
  /** Position up to which all metadata has been emitted or skipped, in seconds. */
  private handledUntil = 0;
  private readonly subscription;

  constructor(
    private readonly player: Player,
    private readonly frames: Subject<TimedMetadataBatch>,
  ) {
    this.subscription = player.createSubscriptionContext();
    this.subscription.on(EventTypes.TIME_UPDATE, () => this.sendDueFrames());
    this.subscription.on(EventTypes.SEEKING, (_, { seekingTo }) => {
      this.handledUntil = seekingTo;
    });
    this.subscription.on(EventTypes.HANDLER_DESTROYING, () => {
      this.batches = [];
      this.handledUntil = 0;
    });
  }

  addTimedMetadataFrames(startTime: number, data: TimedMetadataFrame[]) {
    this.batches.push({ startTime, data });
  }

  destroy() {
    this.subscription.unsubscribe();
    this.batches = [];
  }

  private sendDueFrames() {
    const [from, to] = [this.handledUntil, this.player.getCurrentTime()];
    if (to <= from) return;
    this.handledUntil = to;
    // Remove metadata from before the seekable range of a live stream, because the viewer can't return
    // there.
    const { start } = this.player.getSeekableRange();
    this.batches = this.batches.filter(({ startTime }) => startTime >= start);
    for (const { startTime, data } of this.batches) {
      if (startTime >= from && startTime < to) this.frames.next({ data });
    }
  }
}
