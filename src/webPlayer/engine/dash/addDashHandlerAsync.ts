import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import { canPlayType } from './canPlayType';
import type { DashHandlerOptions } from './config';
import { dashInput } from './dashInput';
import { DASH_HANDLER_ID } from './identity';

/** Plays DASH with an engine that is loaded for the first such stream. */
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
