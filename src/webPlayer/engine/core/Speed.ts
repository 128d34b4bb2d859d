import { EventTypes } from './events';
import { isFallbackHandler } from './handlers/FallbackHandler';
import type { Player } from './Player';

/** The playback rate that the viewer has chosen. It applies until another video is loaded. */
export class Speed {
  private chosenRate = 1;
  private emittedRate = 1;

  constructor(private readonly player: Player) {}

  /**
   * Selects normal speed for the next video. `RATE_CHANGE` is emitted later, when the handler changes.
   */
  reset() {
    this.chosenRate = 1;
  }

  getPlaybackRate() {
    const handler = this.player.getHandler();
    return isFallbackHandler(handler) ? this.chosenRate : handler.getPlaybackRate();
  }
  setPlaybackRate(playbackRate: number) {
    this.chosenRate = playbackRate;
    this.apply();
  }
  /** Passes the chosen playback rate to the current handler. */
  apply() {
    this.player.getHandler().setPlaybackRate(this.chosenRate);
    this.emitChange();
  }

  /**
   * Emits `RATE_CHANGE` if the handler's rate has changed. Reads the rate from the handler, because
   * some engines don't support every rate, or change it themselves.
   */
  emitChange() {
    const playbackRate = this.getPlaybackRate();
    if (playbackRate === this.emittedRate) return;
    this.emittedRate = playbackRate;
    this.player.emit(EventTypes.RATE_CHANGE, { playbackRate });
  }

  /**
   * Returns to normal speed when a faster playback has reached the live edge. Otherwise the video would
   * stall again and again.
   */
  slowDownAtLiveEdge() {
    const handler = this.player.getHandler();
    const isAhead = handler.getCurrentTime() >= handler.getSeekableRange().end;
    if (this.chosenRate > 1 && handler.getIsLive() && isAhead) this.setPlaybackRate(1);
  }
}
