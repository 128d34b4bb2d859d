import type { HandlerDefinition } from '../core/config';
import type { HandlerBase } from '../core/handlers/HandlerBase';
import type { DashHandler } from './DashHandler';

export const DASH_HANDLER_ID = 'dash';
export const DASH_HANDLER_FRIENDLY_NAME = 'DASH';

export const isDashHandler = (handler: HandlerBase): handler is DashHandler =>
  handler.getId() === DASH_HANDLER_ID;
/**
 * Whether a handler definition was created by `addDashHandlerAsync`.
 * @public
 */
export const isAsyncDashHandlerDefinition = (definition: HandlerDefinition) =>
  'id' in definition && definition.id === DASH_HANDLER_ID;
