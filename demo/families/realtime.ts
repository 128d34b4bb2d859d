import { MINUTE } from '../core/clock';
import { HttpError, HttpResponse } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import { memoizePerWorld, type World } from '../core/world';
import { announcementsSince } from '../realtime/announcements';
import { Exchange, type Message } from '../realtime/exchange';
import { REALM } from '../records/records';

/**
 * Time after which a request for messages gets an empty response. It is shorter than the timeout of the
 * client.
 */
const MAX_WAIT_MS = 4 * MINUTE;

const exchangeOf = memoizePerWorld(() => new Exchange());
const lastAnnouncementOf = memoizePerWorld(() => ({ time: 0 }));

/** Returns the full name of a realtime channel: `channelOf('events_live')`. */
export const channelOf = (subject: string) => `${REALM}_prod_${subject}`;

/** Returns the subscribe key of a channel. Clients with another key can't read the channel. */
function subscribeKeyOf(channel: string, { secrets: { subscribeKeys } }: World): string {
  if (channel.startsWith(channelOf('pinLogin'))) return subscribeKeys.pinLogin;
  if (channel === channelOf('vcid')) return subscribeKeys.viewerId;
  return subscribeKeys.events;
}

function publishMessage(world: World, message: Omit<Message, 'timetoken'>): bigint {
  const exchange = exchangeOf({ world });
  const timetoken = exchange.createTimetoken(world.clock.now());
  exchange.publish({ ...message, timetoken });
  return timetoken;
}

/**
 * Publishes a message to all clients that have subscribed to the realtime channel. For live events,
 * `content` is an object. For all other messages, it is JSON text, which the client parses itself.
 */
export function publish(world: World, channel: string, content: unknown) {
  publishMessage(world, {
    channel,
    content,
    subscribeKey: subscribeKeyOf(channel, world),
    publisher: 'platform',
  });
}

/**
 * Publishes the events and programmes that have started or ended since the previous call. Called
 * repeatedly while a client is waiting for messages.
 */
function announceChanges(call: Call) {
  const lastAnnouncement = lastAnnouncementOf(call);
  const since = lastAnnouncement.time;
  lastAnnouncement.time = call.world.clock.now();
  if (since === 0) return;
  for (const { subject, message } of announcementsSince(since, call)) {
    publish(call.world, channelOf(subject), message);
  }
}

async function messagesAfter(timetoken: bigint, key: string, channels: string[], call: Call) {
  const exchange = exchangeOf(call);
  const end = performance.now() + MAX_WAIT_MS;
  let messages = exchange.messagesAfter(timetoken, key, channels);
  while (messages.length === 0 && !call.signal.aborted && performance.now() < end) {
    await exchange.waitForMessage(call.signal);
    announceChanges(call);
    messages = exchange.messagesAfter(timetoken, key, channels);
  }
  return messages;
}

/** Returns the subscribe key in the URL. Throws a 400 if the tenant doesn't have this key. */
function requireSubscribeKey({ world, params }: Call<{ key: string }>): string {
  if (!Object.values<string>(world.secrets.subscribeKeys).includes(params.key)) {
    const message = 'Invalid Subscribe Key';
    throw new HttpError(400, message, { message, error: true, service: 'Access Manager' });
  }
  return params.key;
}

const position = (timetoken: bigint) => ({ t: String(timetoken), r: 1 });

/** Converts a message to the format of the realtime protocol, whose fields have names of one letter. */
const envelopeOf = ({ timetoken, subscribeKey, channel, publisher, content }: Message) => ({
  a: '1',
  f: 0,
  i: publisher,
  p: position(timetoken),
  k: subscribeKey,
  c: channel,
  d: content,
});

const presence = (call: Call<{ key: string }>) => {
  requireSubscribeKey(call);
  return { status: 200, message: 'OK', service: 'Presence' };
};

function parseMessage(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new HttpError(400, 'The message is not valid JSON');
  }
}

export const realtimeRoutes = [
  forAnyone.get('/realtime/v2/subscribe/:key/:channels/0', async (call) => {
    const key = requireSubscribeKey(call);
    const lastTimetoken = call.query.get('tt') ?? '0';
    if (!/^\d+$/.test(lastTimetoken)) throw new HttpError(400, '"tt" must be a time token');
    announceChanges(call);
    if (lastTimetoken === '0') {
      return { t: position(exchangeOf(call).createTimetoken(call.world.clock.now())), m: [] };
    }
    const channels = call.params.channels.split(',');
    const messages = await messagesAfter(BigInt(lastTimetoken), key, channels, call);
    return {
      t: position(messages.at(-1)?.timetoken ?? BigInt(lastTimetoken)),
      m: messages.map(envelopeOf),
    };
  }),

  forAnyone.get('/realtime/v2/presence/sub-key/:key/channel/:channels/heartbeat', presence),
  forAnyone.get('/realtime/v2/presence/sub-key/:key/channel/:channels/leave', presence),

  forAnyone.get('/realtime/time/0', ({ world }) => {
    const now = exchangeOf({ world }).createTimetoken(world.clock.now());
    return new HttpResponse(200, `[${now}]`, { 'Content-Type': 'application/json' });
  }),

  forAnyone.get('/realtime/publish/:publishKey/:key/0/:channel/0/:message', (call) => {
    const subscribeKey = requireSubscribeKey(call);
    const { publishKey, channel, message } = call.params;
    if (publishKey !== subscribeKey.replace('sub', 'pub')) {
      return HttpResponse.json(400, [0, 'Invalid Key', '0']);
    }
    const timetoken = publishMessage(call.world, {
      channel,
      subscribeKey,
      publisher: call.query.get('uuid') ?? '',
      content: parseMessage(message),
    });
    return [1, 'Sent', String(timetoken)];
  }),
];
