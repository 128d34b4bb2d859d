import { createBasketballMessageHandler } from './createBasketballMessageHandler';
import { createGolfMessageHandler } from './createGolfMessageHandler';
import { onEPGMessageReceived } from './onEPGMessageReceived';
import { onLiveMessageReceived } from './onLiveMessageReceived';

/**
 * The handlers for real-time messages about the guide, live events, and the statistics of basketball
 * and golf.
 */
export const WebSocketHandlers = {
  onEPGMessageReceived,
  onLiveMessageReceived,
  createEPGMessageHandler: () => onEPGMessageReceived,
  createLiveMessageHandler: () => onLiveMessageReceived,
  createBasketballMessageHandler,
  createGolfMessageHandler,
};
