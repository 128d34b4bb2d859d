import type PubNub from 'pubnub';
import { services } from '../../config/build';
import { $storage } from '../foundation/storage';
import { spread } from '../foundation/timing';
import { absolute } from '../platform/address';
import { onConnectivityChange } from '../platform/connectivity';
import type { ChannelEvent, Listening } from './messages';
import type { SubscribeConfig } from './pubnubConfig';

type Subscription = { channel: string } & Listening<(event: ChannelEvent) => void>;

const USER_ID = 'realtimeUserId';
/** Between two tries to get a connection back that the service's client has given up. */
const PAUSE = 60_000;
/** Maximum random delay, in milliseconds, before reconnecting once the device is online again. */
const RECONNECT_SPREAD_MS = 5000;

/** The service counts its users by this name, so a set keeps the one that it made up. */
async function userId(invent: () => string): Promise<string> {
  const held = await $storage.get(USER_ID);
  if (held) return held;
  const invented = invent();
  await $storage.set(USER_ID, invented).catch((error) => console.warn(error));
  return invented;
}

async function clientFor(subscribeKey: string): Promise<PubNub> {
  const { default: Client } = await import('pubnub');
  const { protocol, host, pathname } = new URL(absolute(services.realtime.origin));
  return new Client({
    subscribeKey,
    userId: await userId(Client.generateUUID),
    origin: host + pathname.replace(/\/$/, ''),
    ssl: protocol === 'https:',
    // Otherwise the client reconnects at once when the device is online again, as do all other devices.
    listenToBrowserNetworkEvents: false,
    suppressLeaveEvents: true,
    // Short failures of the service are not noticed then.
    retryConfiguration: Client.ExponentialRetryPolicy({
      minimumDelay: 2,
      maximumDelay: 60,
      maximumRetry: 6,
    }),
  });
}

/** Listens to the channels that one subscribe key opens. Without a key it hears nothing. */
export class Subscriber {
  private readonly subscribeKey: string;
  private readonly subscriptions = new Map<string, Subscription>();
  private client: Promise<PubNub> | undefined;
  private isAway = false;
  /** Stays true until the random delay of the reconnection is over. */
  private isOffline = false;
  private isClientAway = false;
  private nextTry: ReturnType<typeof setTimeout> | undefined;
  private reconnection: ReturnType<typeof setTimeout> | undefined;

  constructor({ pubnubConfig }: { pubnubConfig: SubscribeConfig }) {
    this.subscribeKey = pubnubConfig.subscribeKey;
    onConnectivityChange((isOnline) => this.followNetwork(isOnline));
  }

  subscribe(subscription: Subscription) {
    this.subscriptions.set(subscription.channel, subscription);
    this.follow();
  }

  unsubscribe({ channel }: Pick<Subscription, 'channel'>) {
    if (this.subscriptions.delete(channel)) this.follow();
  }

  /** Messages that come until `reconnect` are delivered then. */
  disconnect() {
    this.isAway = true;
    this.follow();
  }

  reconnect() {
    this.isAway = false;
    this.follow();
  }

  private followNetwork(isOnline: boolean) {
    clearTimeout(this.reconnection);
    this.isOffline = true;
    if (!isOnline) return this.follow();
    this.reconnection = setTimeout(() => {
      this.isOffline = false;
      // Also reconnect a client that was started without a network: its next retry may be far away.
      this.isClientAway = true;
      this.follow();
    }, spread(RECONNECT_SPREAD_MS));
  }

  /** Whether the service's client should be disconnected. */
  private get isPaused() {
    return this.isAway || this.isOffline;
  }

  /** Brings the service's client in line with what is wanted now, however late it is loaded. */
  private async follow() {
    if (!this.subscribeKey || (!this.client && this.subscriptions.size === 0)) return;
    this.client ??= this.open();
    try {
      const client = await this.client;
      const held = client.getSubscribedChannels();
      const left = held.filter((channel) => !this.subscriptions.has(channel));
      const joined = [...this.subscriptions.keys()].filter((channel) => !held.includes(channel));
      if (left.length) client.unsubscribe({ channels: left });
      if (joined.length) client.subscribe({ channels: joined });
      // A change of channels takes the connection up again by itself.
      if (this.isPaused) client.disconnect();
      else if (this.isClientAway) {
        client.reconnect();
        this.notifyOpen();
      }
      this.isClientAway = this.isPaused;
    } catch (error) {
      this.client = undefined;
      console.warn('Failed to connect to the real-time service', error);
      this.followLater();
    }
  }

  private followLater() {
    clearTimeout(this.nextTry);
    this.nextTry = setTimeout(() => this.follow(), PAUSE);
  }

  private async open(): Promise<PubNub> {
    const client = await clientFor(this.subscribeKey);
    client.addListener({
      message: ({ channel, message }) => this.deliver({ channel, message }),
      status: ({ category, error, affectedChannels }) => {
        if (error) {
          console.warn(`The real-time service reports ${category}`);
          this.isClientAway = true;
          this.followLater();
        }
        if (category === 'PNReconnectedCategory') this.notifyOpen();
        else if (category !== 'PNConnectedCategory' || !Array.isArray(affectedChannels)) return;
        else this.notifyOpen(affectedChannels);
        clearTimeout(this.nextTry);
        this.isClientAway = this.isPaused;
      },
    });
    return client;
  }

  /** Notifies the subscriptions of these channels, or all of them, that messages arrive from now on. */
  private notifyOpen(channels: unknown[] = [...this.subscriptions.keys()]) {
    for (const { channel, onOpen } of this.subscriptions.values()) {
      if (channels.includes(channel)) onOpen?.();
    }
  }

  private deliver(event: ChannelEvent) {
    try {
      this.subscriptions.get(event.channel)?.handler(event);
    } catch (error) {
      // The client would drop the messages that came with this one.
      console.error(error);
    }
  }
}
