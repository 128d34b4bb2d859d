import type { HandlerBase } from '../core/handlers/HandlerBase';

export const TIZEN_HANDLER_ID = 'tizen';

export const isTizenHandler = (handler: HandlerBase) => handler.getId() === TIZEN_HANDLER_ID;
