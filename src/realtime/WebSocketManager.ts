import type { ChannelMap, ChannelOptions, Dispatch, MessageHandler } from './messages';
import type { GuideListener } from './onEPGMessageReceived';
import type { LiveListener } from './onLiveMessageReceived';
import type { SubscribeConfig } from './pubnubConfig';
import { Subscriber } from './Subscriber';

type ChannelListener = GuideListener | LiveListener;

type Subscription = { channel: string } & ChannelOptions<MessageHandler<never>>;

/**
 * The connection for each PubNub subscribe key. A new key doesn't end the subscriptions of earlier
 * keys.
 */
const subscribers = new Map<string, Subscriber>();
const listeners = new Map<string, ChannelListener>();
let currentSubscriber: Subscriber | undefined;
let dispatch: Dispatch;

/** Subscribes to the service's real-time messages and passes them to the Redux store. */
export const WebSocketManager = {
  /**
   * Sets the PubNub subscribe key for the next subscriptions. Existing subscriptions keep their key.
   */
  setup(options: { pubnubConfig: SubscribeConfig; dispatch: Dispatch }) {
    const { pubnubConfig } = options;
    dispatch = options.dispatch;
    currentSubscriber =
      subscribers.get(pubnubConfig.subscribeKey) ?? new Subscriber({ pubnubConfig });
    subscribers.set(pubnubConfig.subscribeKey, currentSubscriber);
  },
  isRunning: () => currentSubscriber !== undefined,

  subscribe({ channel, handler, onOpen }: Subscription) {
    if (!currentSubscriber) throw new Error('Call WebSocketManager.setup() before subscribe()');
    currentSubscriber.subscribe({
      channel,
      handler: (event) => handler(event, dispatch, listeners.get(channel) as never),
      onOpen,
    });
  },
  unsubscribe(channel: string) {
    for (const subscriber of subscribers.values()) subscriber.unsubscribe({ channel });
  },
  subscribeToChannels(map: ChannelMap) {
    for (const [channel, listening] of Object.entries(map)) {
      WebSocketManager.subscribe({ channel, ...listening });
    }
  },
  unsubscribeFromChannels(map: ChannelMap) {
    for (const channel of Object.keys(map)) WebSocketManager.unsubscribe(channel);
  },

  reconnect() {
    for (const subscriber of subscribers.values()) subscriber.reconnect();
  },
  disconnect() {
    for (const subscriber of subscribers.values()) subscriber.disconnect();
  },

  /**
   * Sets the function that tells the message handler of this PubNub channel what the current screen
   * displays, for example which live channel is playing.
   */
  addEventListener(channel: string, listener: ChannelListener) {
    listeners.set(channel, listener);
  },
  addEventListeners(channels: string[], listener: ChannelListener) {
    for (const channel of channels) listeners.set(channel, listener);
  },
  removeEventListeners(channels: string[]) {
    for (const channel of channels) listeners.delete(channel);
  },
};
