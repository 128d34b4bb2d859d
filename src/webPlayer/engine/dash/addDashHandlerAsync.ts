import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import { canPlayType } from './canPlayType';
import type { DashHandlerOptions } from './config';
import { dashInput } from './dashInput';
import { DASH_HANDLER_ID } from './identity';

/**
 * Returns a configuration that lets a player play DASH and Smooth Streaming. The code for it is loaded
 * with the first such stream.
 */
export const addDashHandlerAsync = (config?: DeepPartial<DashHandlerOptions>) =>
  addConfig({
    debug: { inputs: [dashInput] },
    handlers: [
      handler({
        id: DASH_HANDLER_ID,
        canPlayType,
        isCanPlayTypeConclusive: true,
        loadHandler: async () => (await import('./DashHandler')).DashHandler,
        config,
      }),
    ],
  });
