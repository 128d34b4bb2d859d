import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import { canPlayType } from './canPlayType';
import type { ShakaHandlerOptions } from './config';
import { SHAKA_HANDLER_ID } from './identity';
import { shakaInput } from './shakaInput';

/**
 * Returns a player configuration that plays DASH with Shaka Player. Loads Shaka Player only when the
 * first such stream is played.
 */
export const addShakaHandlerAsync = (config?: DeepPartial<ShakaHandlerOptions>) =>
  addConfig({
    debug: { inputs: [shakaInput] },
    handlers: [
      handler({
        id: SHAKA_HANDLER_ID,
        canPlayType,
        isCanPlayTypeConclusive: true,
        loadHandler: async () => (await import('./ShakaHandler')).ShakaHandler,
        config,
      }),
    ],
  });
