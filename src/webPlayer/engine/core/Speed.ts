import { EventTypes } from './events';
import { isFallbackHandler } from './handlers/FallbackHandler';
import type { Player } from './Player';

/** How fast the viewer wants to see a video. */
export class Speed {
  private wanted = 1;
  private told = 1;

  constructor(private readonly player: Player) {}

  /** For another video; the player tells of it once that one is there. */
  reset() {
    this.wanted = 1;
  }

  getPlaybackRate() {
    const handler = this.player.getHandler();
    return isFallbackHandler(handler) ? this.wanted : handler.getPlaybackRate();
  }
  setPlaybackRate(playbackRate: number) {
    this.wanted = playbackRate;
    this.apply();
  }
  /** To the handler that plays now. */
  apply() {
    this.player.getHandler().setPlaybackRate(this.wanted);
    this.tell();
  }

  /** Some engines do not take every speed, or change it by themselves. */
  tell() {
    const playbackRate = this.getPlaybackRate();
    if (playbackRate === this.told) return;
    this.told = playbackRate;
    this.player.emit(EventTypes.RATE_CHANGE, { playbackRate });
  }

  /** Who sees a live stream faster than it comes would soon wait again and again. */
  stayBehindLive() {
    const handler = this.player.getHandler();
    const isAhead = handler.getCurrentTime() >= handler.getSeekableRange().end;
    if (this.wanted > 1 && handler.getIsLive() && isAhead) this.setPlaybackRate(1);
  }
}
