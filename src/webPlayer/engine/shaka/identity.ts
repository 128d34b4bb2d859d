/*
 * Ties the handler to one id, so that a handler or its definition can be recognised without
 * loading the handler class: the imports here are types only.
 */
import type { HandlerDefinition } from '../core/config';
import type { HandlerBase } from '../core/handlers/HandlerBase';
import type { ShakaHandler } from './ShakaHandler';

export const SHAKA_HANDLER_ID = 'shaka';

export const isShakaHandler = (handler: HandlerBase): handler is ShakaHandler =>
  handler.getId() === SHAKA_HANDLER_ID;
/**
 * Whether a handler definition was created by `addShakaHandlerAsync`.
 * @public
 */
export const isAsyncShakaHandlerDefinition = (definition: HandlerDefinition) =>
  'id' in definition && definition.id === SHAKA_HANDLER_ID;
