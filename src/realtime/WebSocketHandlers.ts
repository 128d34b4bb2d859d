import { createBasketballMessageHandler } from './createBasketballMessageHandler';
import { createGolfMessageHandler } from './createGolfMessageHandler';
import { onEPGMessageReceived } from './onEPGMessageReceived';
import { onLiveMessageReceived } from './onLiveMessageReceived';

/**
 * All message handlers, including those for realms that show live statistics of basketball and golf.
 */
export const WebSocketHandlers = {
  onEPGMessageReceived,
  onLiveMessageReceived,
  createEPGMessageHandler: () => onEPGMessageReceived,
  createLiveMessageHandler: () => onLiveMessageReceived,
  createBasketballMessageHandler,
  createGolfMessageHandler,
};
