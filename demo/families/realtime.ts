import { MINUTE } from '../core/clock';
import { HttpError, HttpResponse } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import { memoizePerWorld, type World } from '../core/world';
import { announcementsSince } from '../realtime/announcements';
import { Exchange, type Message } from '../realtime/exchange';
import { REALM } from '../records/records';

/** Somebody who gets no message is answered before the client's own patience ends. */
const LONGEST_WAIT = 4 * MINUTE;

const exchangeOf = memoizePerWorld(() => new Exchange());
const announcedOf = memoizePerWorld(() => ({ until: 0 }));

/** The full name of a channel: `channelOf('events_live')`. */
export const channelOf = (subject: string) => `${REALM}_prod_${subject}`;

/** Each subscribe key opens channels of its own. */
function keyOf(channel: string, { secrets: { subscribeKeys } }: World): string {
  if (channel.startsWith(channelOf('pinLogin'))) return subscribeKeys.pinLogin;
  if (channel === channelOf('vcid')) return subscribeKeys.viewerId;
  return subscribeKeys.events;
}

function send(world: World, message: Omit<Message, 'timetoken'>): bigint {
  const exchange = exchangeOf({ world });
  const timetoken = exchange.createTimetoken(world.clock.now());
  exchange.publish({ ...message, timetoken });
  return timetoken;
}

/**
 * Sends a message to everybody who reads the channel. Live events are sent as records, everything
 * else as JSON text, which the client parses itself.
 */
export function publish(world: World, channel: string, content: unknown) {
  send(world, { channel, content, subscribeKey: keyOf(channel, world), publisher: 'platform' });
}

/** Tells what has changed on air since this was last asked, which is while somebody listens. */
function announceChanges(call: Call) {
  const announced = announcedOf(call);
  const since = announced.until;
  announced.until = call.world.clock.now();
  if (since === 0) return;
  for (const { subject, message } of announcementsSince(since, call)) {
    publish(call.world, channelOf(subject), message);
  }
}

async function messagesAfter(timetoken: bigint, key: string, channels: string[], call: Call) {
  const exchange = exchangeOf(call);
  const end = performance.now() + LONGEST_WAIT;
  let messages = exchange.messagesAfter(timetoken, key, channels);
  while (messages.length === 0 && !call.signal.aborted && performance.now() < end) {
    await exchange.waitForMessage(call.signal);
    announceChanges(call);
    messages = exchange.messagesAfter(timetoken, key, channels);
  }
  return messages;
}

/** The subscribe key of the address, if it is one of the tenant's. */
function knownKey({ world, params }: Call<{ key: string }>): string {
  if (!Object.values<string>(world.secrets.subscribeKeys).includes(params.key)) {
    const message = 'Invalid Subscribe Key';
    throw new HttpError(400, message, { message, error: true, service: 'Access Manager' });
  }
  return params.key;
}

const position = (timetoken: bigint) => ({ t: String(timetoken), r: 1 });

/** Names as short as the protocol has them. */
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
  knownKey(call);
  return { status: 200, message: 'OK', service: 'Presence' };
};

function jsonOf(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new HttpError(400, 'The message is no JSON');
  }
}

export const realtimeRoutes = [
  forAnyone.get('/realtime/v2/subscribe/:key/:channels/0', async (call) => {
    const key = knownKey(call);
    const last = call.query.get('tt') ?? '0';
    if (!/^\d+$/.test(last)) throw new HttpError(400, '"tt" must be a time token');
    announceChanges(call);
    if (last === '0') {
      return { t: position(exchangeOf(call).createTimetoken(call.world.clock.now())), m: [] };
    }
    const channels = call.params.channels.split(',');
    const messages = await messagesAfter(BigInt(last), key, channels, call);
    return {
      t: position(messages.at(-1)?.timetoken ?? BigInt(last)),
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
    const subscribeKey = knownKey(call);
    const { publishKey, channel, message } = call.params;
    if (publishKey !== subscribeKey.replace('sub', 'pub')) {
      return HttpResponse.json(400, [0, 'Invalid Key', '0']);
    }
    const timetoken = send(call.world, {
      channel,
      subscribeKey,
      publisher: call.query.get('uuid') ?? '',
      content: jsonOf(message),
    });
    return [1, 'Sent', String(timetoken)];
  }),
];
