import type PubNub from 'pubnub';
import { services } from '../../config/build';
import { $storage } from '../foundation/storage';
import { absolute } from '../platform/address';
import type { ChannelEvent, Listening } from './messages';
import type { SubscribeConfig } from './pubnubConfig';

type Subscription = { channel: string } & Listening<(event: ChannelEvent) => void>;

const USER_ID = 'realtimeUserId';
/** Between two tries to get a connection back that the service's client has given up. */
const PAUSE = 60_000;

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
    // Without it the client forgets its channels when the set goes offline.
    restore: true,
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
  private isClientAway = false;
  private nextTry: ReturnType<typeof setTimeout> | undefined;

  constructor({ pubnubConfig }: { pubnubConfig: SubscribeConfig }) {
    this.subscribeKey = pubnubConfig.subscribeKey;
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
      if (this.isAway) client.disconnect();
      else if (this.isClientAway) client.reconnect();
      this.isClientAway = this.isAway;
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
        if (category !== 'PNConnectedCategory' || !Array.isArray(affectedChannels)) return;
        clearTimeout(this.nextTry);
        this.isClientAway = this.isAway;
        for (const { channel, onOpen } of this.subscriptions.values()) {
          if (affectedChannels.includes(channel)) onOpen?.();
        }
      },
    });
    return client;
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
