import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import type { DashHandlerOptions } from './config';
import { DashHandler } from './DashHandler';
import { dashInput } from './dashInput';

/**
 * Returns a configuration for playing DASH and Smooth Streaming with dash.js, which is loaded with the
 * page.
 */
export const addDashHandler = (config?: DeepPartial<DashHandlerOptions>) =>
  addConfig({
    debug: { inputs: [dashInput] },
    handlers: [handler({ Handler: DashHandler, config })],
  });
