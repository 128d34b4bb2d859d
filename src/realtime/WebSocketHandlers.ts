import { createBasketballMessageHandler } from './createBasketballMessageHandler';
import { createGolfMessageHandler } from './createGolfMessageHandler';
import { onEPGMessageReceived } from './onEPGMessageReceived';
import { onLiveMessageReceived } from './onLiveMessageReceived';

/** A handler for every kind of message. */
export const WebSocketHandlers = {
  onEPGMessageReceived,
  onLiveMessageReceived,
  createEPGMessageHandler: () => onEPGMessageReceived,
  createLiveMessageHandler: () => onLiveMessageReceived,
  createBasketballMessageHandler,
  createGolfMessageHandler,
};
