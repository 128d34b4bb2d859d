import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import type { ShakaHandlerOptions } from './config';
import { ShakaHandler } from './ShakaHandler';
import { shakaInput } from './shakaInput';

/** Plays DASH with the second engine, loaded at once. */
export const addShakaHandler = (config?: DeepPartial<ShakaHandlerOptions>) =>
  addConfig({
    debug: { inputs: [shakaInput] },
    handlers: [handler({ Handler: ShakaHandler, config })],
  });
