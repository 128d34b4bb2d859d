import { createBasketballMessageHandler } from './createBasketballMessageHandler';
import { createGolfMessageHandler } from './createGolfMessageHandler';
import { onEPGMessageReceived } from './onEPGMessageReceived';
import { onLiveMessageReceived } from './onLiveMessageReceived';

/** A handler for every kind of message, also for realms that show the figures of games and tournaments. */
export const WebSocketHandlers = {
  onEPGMessageReceived,
  onLiveMessageReceived,
  createEPGMessageHandler: () => onEPGMessageReceived,
  createLiveMessageHandler: () => onLiveMessageReceived,
  createBasketballMessageHandler,
  createGolfMessageHandler,
};
