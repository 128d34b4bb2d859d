import type { Player } from '../Player';
import { HandlerBase } from './HandlerBase';

const FALLBACK_HANDLER_ID = 'fallback';

/**
 * A handler that does nothing. The player uses it while no video is loaded, so that it always has a
 * handler.
 */
export class FallbackHandler extends HandlerBase {
  constructor(player: Player) {
    super('None', FALLBACK_HANDLER_ID, player);
  }
}

export const isFallbackHandler = (handler: HandlerBase) => handler.getId() === FALLBACK_HANDLER_ID;
