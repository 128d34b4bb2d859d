import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import type { ShakaHandlerOptions } from './config';
import { ShakaHandler } from './ShakaHandler';
import { shakaInput } from './shakaInput';

/** Returns a configuration for playing DASH with Shaka Player, which is loaded with the page. */
export const addShakaHandler = (config?: DeepPartial<ShakaHandlerOptions>) =>
  addConfig({
    debug: { inputs: [shakaInput] },
    handlers: [handler({ Handler: ShakaHandler, config })],
  });
