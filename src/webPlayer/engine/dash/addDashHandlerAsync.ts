import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import { canPlayType } from './canPlayType';
import type { DashHandlerOptions } from './config';
import { dashInput } from './dashInput';
import { DASH_HANDLER_ID } from './identity';

/**
 * Returns a player configuration that plays DASH and Smooth Streaming with dash.js. Loads dash.js only
 * when the first such stream is played.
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
