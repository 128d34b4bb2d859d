import { isEqual } from '../../../foundation/values';
import { EventTypes, type PlayerEvents } from './events';
import type { HandlerBase } from './handlers/HandlerBase';
import type { Player } from './Player';

/** The volume that the viewer has chosen. It stays the same for all videos of a player. */
export class Volume {
  private state: PlayerEvents['VOLUME_CHANGE'] = { volume: 1, isMuted: false };

  constructor(private readonly player: Player) {}

  getVolume = () => this.state.volume;
  getIsMuted = () => this.state.isMuted;

  change(change: Partial<PlayerEvents['VOLUME_CHANGE']>) {
    const state = { ...this.state, ...change };
    if (isEqual(state, this.state)) return;
    this.state = state;
    this.player.emit(EventTypes.VOLUME_CHANGE, state);
  }

  applyTo(handler: HandlerBase) {
    const { isMuted, volume } = this.state;
    handler.setVolume(volume);
    handler.setIsMuted(isMuted);
  }
}
