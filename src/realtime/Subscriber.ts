import type PubNub from 'pubnub';
import { services } from '../../config/build';
import { $storage } from '../foundation/storage';
import { randomDelay } from '../foundation/timing';
import { absolute } from '../platform/address';
import { onConnectivityChange } from '../platform/connectivity';
import type { ChannelEvent, ChannelOptions } from './messages';
import type { SubscribeConfig } from './pubnubConfig';

type Subscription = { channel: string } & ChannelOptions<(event: ChannelEvent) => void>;

const USER_ID = 'realtimeUserId';
/** Delay before a new attempt to connect after an error of the real-time service, in milliseconds. */
const RETRY_DELAY_MS = 60_000;
/**
 * Maximum random delay before the client reconnects once the device is online again, in milliseconds.
 * It prevents all devices from reconnecting at the same time.
 */
const RECONNECT_SPREAD_MS = 5000;

/**
 * Returns the device's user id for the real-time service. The id is stored, because the service counts
 * each new id as another user.
 */
async function getUserId(generate: () => string): Promise<string> {
  const current = await $storage.get(USER_ID);
  if (current) return current;
  const userId = generate();
  await $storage.set(USER_ID, userId).catch((error) => console.warn(error));
  return userId;
}

async function createClient(subscribeKey: string): Promise<PubNub> {
  const { default: Client } = await import('pubnub');
  const { protocol, host, pathname } = new URL(absolute(services.realtime.origin));
  return new Client({
    subscribeKey,
    userId: await getUserId(Client.generateUUID),
    origin: host + pathname.replace(/\/$/, ''),
    ssl: protocol === 'https:',
    // Don't let the PubNub client reconnect as soon as the device is online again: all other devices
    // would do so at the same time.
    listenToBrowserNetworkEvents: false,
    suppressLeaveEvents: true,
    // Retry for some minutes, so that the client recovers from short failures of the service by itself.
    retryConfiguration: Client.ExponentialRetryPolicy({
      minimumDelay: 2,
      maximumDelay: 60,
      maximumRetry: 6,
    }),
  });
}

/**
 * Subscribes to the PubNub channels that belong to one subscribe key. Does nothing if the key is
 * missing.
 */
export class Subscriber {
  private readonly subscribeKey: string;
  private readonly subscriptions = new Map<string, Subscription>();
  private client: Promise<PubNub> | undefined;
  private isSuspended = false;
  /** Whether the device is offline. Stays true until the random delay before reconnecting is over. */
  private isOffline = false;
  private isClientDisconnected = false;
  private retryTimer: ReturnType<typeof setTimeout> | undefined;
  private reconnectTimer: ReturnType<typeof setTimeout> | undefined;

  constructor({ pubnubConfig }: { pubnubConfig: SubscribeConfig }) {
    this.subscribeKey = pubnubConfig.subscribeKey;
    onConnectivityChange((isOnline) => this.handleConnectivity(isOnline));
  }

  subscribe(subscription: Subscription) {
    this.subscriptions.set(subscription.channel, subscription);
    this.update();
  }

  unsubscribe({ channel }: Pick<Subscription, 'channel'>) {
    if (this.subscriptions.delete(channel)) this.update();
  }

  /**
   * Pauses the connection. If the pause is short, `reconnect()` delivers the messages that were
   * published in the meantime. Otherwise they are lost.
   */
  disconnect() {
    this.isSuspended = true;
    this.update();
  }

  reconnect() {
    this.isSuspended = false;
    this.update();
  }

  private handleConnectivity(isOnline: boolean) {
    clearTimeout(this.reconnectTimer);
    this.isOffline = true;
    if (!isOnline) return this.update();
    this.reconnectTimer = setTimeout(() => {
      this.isOffline = false;
      // Treat the PubNub client as disconnected, so that it reconnects now. After a start without a
      // network, its own next retry may be minutes away.
      this.isClientDisconnected = true;
      this.update();
    }, randomDelay(RECONNECT_SPREAD_MS));
  }

  /**
   * Whether the PubNub client should be disconnected, because `disconnect()` was called or the device
   * is offline.
   */
  private get isPaused() {
    return this.isSuspended || this.isOffline;
  }

  /**
   * Applies the current subscriptions to the PubNub client, and connects or disconnects it. Loads the
   * client if necessary.
   */
  private async update() {
    if (!this.subscribeKey || (!this.client && this.subscriptions.size === 0)) return;
    this.client ??= this.connect();
    try {
      const client = await this.client;
      const current = client.getSubscribedChannels();
      const left = current.filter((channel) => !this.subscriptions.has(channel));
      const joined = [...this.subscriptions.keys()].filter((channel) => !current.includes(channel));
      if (left.length) client.unsubscribe({ channels: left });
      if (joined.length) client.subscribe({ channels: joined });
      // Disconnect even if the PubNub client was disconnected before: a change of its channels has
      // connected it again.
      if (this.isPaused) client.disconnect();
      else if (this.isClientDisconnected) {
        client.reconnect();
        this.notifyOpen();
      }
      this.isClientDisconnected = this.isPaused;
    } catch (error) {
      this.client = undefined;
      console.warn('Failed to connect to the real-time service', error);
      this.scheduleRetry();
    }
  }

  private scheduleRetry() {
    clearTimeout(this.retryTimer);
    this.retryTimer = setTimeout(() => this.update(), RETRY_DELAY_MS);
  }

  private async connect(): Promise<PubNub> {
    const client = await createClient(this.subscribeKey);
    client.addListener({
      message: ({ channel, message }) => this.deliver({ channel, message }),
      status: ({ category, error, affectedChannels }) => {
        if (error) {
          console.warn(`The real-time service reports ${category}`);
          this.isClientDisconnected = true;
          this.scheduleRetry();
        }
        if (category === 'PNReconnectedCategory') this.notifyOpen();
        else if (category !== 'PNConnectedCategory' || !Array.isArray(affectedChannels)) return;
        else this.notifyOpen(affectedChannels);
        clearTimeout(this.retryTimer);
        this.isClientDisconnected = this.isPaused;
      },
    });
    return client;
  }

  /**
   * Calls `onOpen` for the subscriptions to these channels. Without `channels`, calls it for all
   * subscriptions.
   */
  private notifyOpen(channels: unknown[] = [...this.subscriptions.keys()]) {
    for (const { channel, onOpen } of this.subscriptions.values()) {
      if (channels.includes(channel)) onOpen?.();
    }
  }

  private deliver(event: ChannelEvent) {
    try {
      this.subscriptions.get(event.channel)?.handler(event);
    } catch (error) {
      // Only log the error. Otherwise the PubNub client would drop the other messages of the same
      // response.
      console.error(error);
    }
  }
}
