import type { ChannelMap, Dispatch, Listening, MessageHandler } from './messages';
import type { GuideListener } from './onEPGMessageReceived';
import type { LiveListener } from './onLiveMessageReceived';
import type { SubscribeConfig } from './pubnubConfig';
import { Subscriber } from './Subscriber';

type ChannelListener = GuideListener | LiveListener;

type Subscription = { channel: string } & Listening<MessageHandler<never>>;

/** A connection for each subscribe key: another key must not silence who listens already. */
const subscribers = new Map<string, Subscriber>();
const listeners = new Map<string, ChannelListener>();
let current: Subscriber | undefined;
let dispatch: Dispatch;

/** Passes the service's real-time messages to the store. */
export const WebSocketManager = {
  /** Subscriptions from now on use this key; those that were made before stay. */
  setup(options: { pubnubConfig: SubscribeConfig; dispatch: Dispatch }) {
    const { pubnubConfig } = options;
    dispatch = options.dispatch;
    current = subscribers.get(pubnubConfig.subscribeKey) ?? new Subscriber({ pubnubConfig });
    subscribers.set(pubnubConfig.subscribeKey, current);
  },
  isRunning: () => current !== undefined,

  subscribe({ channel, handler, onOpen }: Subscription) {
    if (!current) throw new Error('WebSocketManager needs its setup first');
    current.subscribe({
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

  /** The listener is handed to the channel's handler with every message. */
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
