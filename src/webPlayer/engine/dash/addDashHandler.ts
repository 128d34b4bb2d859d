import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import type { DashHandlerOptions } from './config';
import { DashHandler } from './DashHandler';
import { dashInput } from './dashInput';

/**
 * Returns a player configuration that plays DASH and Smooth Streaming with dash.js. Loads dash.js at
 * once: use `addDashHandlerAsync` to load it only when it is needed.
 */
export const addDashHandler = (config?: DeepPartial<DashHandlerOptions>) =>
  addConfig({
    debug: { inputs: [dashInput] },
    handlers: [handler({ Handler: DashHandler, config })],
  });
