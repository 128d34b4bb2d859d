import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import type { ShakaHandlerOptions } from './config';
import { ShakaHandler } from './ShakaHandler';
import { shakaInput } from './shakaInput';

/**
 * Returns a player configuration that plays DASH with Shaka Player. Loads Shaka Player at once: use
 * `addShakaHandlerAsync` to load it only when it is needed.
 */
export const addShakaHandler = (config?: DeepPartial<ShakaHandlerOptions>) =>
  addConfig({
    debug: { inputs: [shakaInput] },
    handlers: [handler({ Handler: ShakaHandler, config })],
  });
