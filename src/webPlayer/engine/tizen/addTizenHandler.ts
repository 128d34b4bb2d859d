/*
 * Adds `TizenHandler`, with the given options, and the debug input `tizenInput` to the player's
 * configuration.
 */
import { addConfig, handler } from '../core/config';
import { TizenHandler } from './TizenHandler';
import { tizenInput } from './tizenInput';

export const addTizenHandler = (config?: Record<string, unknown>) =>
  addConfig({
    debug: { inputs: [tizenInput] },
    handlers: [handler({ Handler: TizenHandler, config })],
  });
