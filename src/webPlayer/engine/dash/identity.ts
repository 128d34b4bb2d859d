import type { HandlerDefinition } from '../core/config';
import type { HandlerBase } from '../core/handlers/HandlerBase';

export const DASH_HANDLER_ID = 'dash';
export const DASH_HANDLER_FRIENDLY_NAME = 'DASH';

export const isDashHandler = (handler: HandlerBase) => handler.getId() === DASH_HANDLER_ID;
export const isAsyncDashHandlerDefinition = (definition: HandlerDefinition) =>
  'id' in definition && definition.id === DASH_HANDLER_ID;
