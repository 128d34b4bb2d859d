/*
 * Lets other code recognise the HLS handler by id, needing only the handler's type.
 */
import type { HandlerBase } from '../HandlerBase';

export const HLS_HANDLER_ID = 'hls';

export const isHlsHandler = (handler: HandlerBase) => handler.getId() === HLS_HANDLER_ID;
