import type { HandlerDefinition } from '../core/config';
import type { HandlerBase } from '../core/handlers/HandlerBase';
import type { DashHandler } from './DashHandler';

export const DASH_HANDLER_ID = 'dash';
export const DASH_HANDLER_FRIENDLY_NAME = 'DASH';

export const isDashHandler = (handler: HandlerBase): handler is DashHandler =>
  handler.getId() === DASH_HANDLER_ID;
/**
 * Whether `addDashHandlerAsync` has made this definition.
 * @public
 */
export const isAsyncDashHandlerDefinition = (definition: HandlerDefinition) =>
  'id' in definition && definition.id === DASH_HANDLER_ID;
