/*
 * Recognises the Tizen handler by its id and narrows its type; the type-only imports load no
 * handler code.
 */
import type { HandlerBase } from '../core/handlers/HandlerBase';
import type { TizenHandler } from './TizenHandler';

export const TIZEN_HANDLER_ID = 'tizen';

export const isTizenHandler = (handler: HandlerBase): handler is TizenHandler =>
  handler.getId() === TIZEN_HANDLER_ID;
