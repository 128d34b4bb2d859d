import { addConfig, handler } from '../core/config';
import type { DeepPartial } from '../core/merge';
import type { DashHandlerOptions } from './config';
import { DashHandler } from './DashHandler';
import { dashInput } from './dashInput';

/** Plays DASH with an engine that is loaded at once. */
export const addDashHandler = (config?: DeepPartial<DashHandlerOptions>) =>
  addConfig({
    debug: { inputs: [dashInput] },
    handlers: [handler({ Handler: DashHandler, config })],
  });
