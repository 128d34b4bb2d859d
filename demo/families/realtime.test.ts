/*
 * Tests the realtime service with the real PubNub client, pointed at the demo. Messages come from
 * the server, from the control endpoint, from the client itself or from moving the demo's clock.
 * They arrive some time later in the array that subscribeTo returns, so the tests poll it instead
 * of reading it once. A test must subscribe before it causes a message.
 */
import PubNub from 'pubnub';
import { expect, onTestFinished, test } from 'vitest';
import { eventsStarting } from '../catalogue/events';
import { channels } from '../catalogue/titles';
import { DAY, HOUR, MINUTE, SECOND } from '../core/clock';
import { demoForTest } from '../testing';
import { channelOf, publish } from './realtime';

type Demo = Awaited<ReturnType<typeof demoForTest>>;
interface Received {
  channel: string;
  // biome-ignore lint/suspicious/noExplicitAny: a test reads the fields that it expects
  message: any;
}

/**
 * Subscribes to realtime channels like the client, and waits until the service has accepted or rejected
 * the subscription.
 */
async function subscribeTo(
  { address, world }: Demo,
  subjects: string[],
  subscribeKey = world.secrets.subscribeKeys.events,
) {
  // The origin leads the client to the demo, which is reached without TLS. The publish key is
  // derived from the subscribe key: "sub-c-x" becomes "pub-c-x".
  const listener = new PubNub({
    userId: 'living-room',
    subscribeKey,
    publishKey: subscribeKey.replace('sub', 'pub'),
    origin: `${new URL(address).host}/realtime`,
    ssl: false,
  });
  // Runs after failed tests too, so that no subscription stays open.
  onTestFinished(() => listener.destroy());
  const received: Received[] = [];
  // Only the first status counts, since a promise can be resolved just once. The listener is added
  // before subscribing so that this status isn't missed.
  const category = await new Promise((resolve) => {
    listener.addListener({
      message: ({ channel, message }) => received.push({ channel, message }),
      status: (status) => resolve(status.category),
    });
    listener.subscribe({ channels: subjects.map(channelOf) });
  });
  return { listener, received, category };
}

test('each subscribe key receives the messages of its own channels', async () => {
  const demo = await demoForTest();
  const { events, viewerId, pinLogin } = demo.world.secrets.subscribeKeys;
  // The order matches that of the keys below. Every listener subscribes to all three channels, yet
  // must receive only the message at its own index.
  const subjects = ['events_live', 'vcid', 'pinLogin-7'];
  const listeners = await Promise.all(
    [events, viewerId, pinLogin].map((key) => subscribeTo(demo, subjects, key)),
  );
  for (const subject of subjects) publish(demo.world, channelOf(subject), `for ${subject}`);

  for (const [index, { category, received }] of listeners.entries()) {
    expect(category).toBe('PNConnectedCategory');
    const channel = channelOf(subjects[index] ?? '');
    await expect.poll(() => received).toEqual([{ channel, message: `for ${subjects[index]}` }]);
  }
});

test('an unknown subscribe key is rejected', async () => {
  const { category } = await subscribeTo(await demoForTest(), ['events_live'], 'sub-c-unknown');
  expect(category).toBe('PNBadRequestCategory');
});

test('clients receive the messages that they have missed after they reconnect', async () => {
  const demo = await demoForTest();
  const { listener, received } = await subscribeTo(demo, ['events_live']);
  // The message is published while nobody listens. After reconnecting, the client asks for what
  // came after its last timetoken, so the service must have kept the message.
  listener.disconnect();
  const sent = { channel: channelOf('events_live'), message: { id: 5, live: true } };
  expect((await demo.post(`${demo.address}/control/publish`, { body: sent })).status).toBe(204);
  expect(received).toEqual([]);

  listener.reconnect();
  await expect.poll(() => received).toEqual([sent]);
});

test('clients can publish messages and request the time', async () => {
  const demo = await demoForTest();
  const { listener, received } = await subscribeTo(demo, ['events_live']);
  // The client sends a message as part of the URL, so the slash, the quotes, the question mark and
  // the letter outside ASCII test the encoding.
  const sent = { channel: channelOf('events_live'), message: { text: 'a/b, "ç"?' } };
  const { timetoken: before } = await listener.time();
  const { timetoken } = await listener.publish(sent);
  expect(Number(timetoken)).toBeGreaterThan(Number(before));
  await expect.poll(() => received).toEqual([sent]);
});

test('messages are sent when events start or end, and for new programmes', async () => {
  const demo = await demoForTest();
  const { received } = await subscribeTo(demo, [
    'events_live',
    'events_not_live',
    'epg_now_playing',
  ]);
  const on = (subject: string) =>
    received.filter(({ channel }) => channel === channelOf(subject)).map(({ message }) => message);

  demo.world.clock.forward(DAY);
  await expect.poll(() => on('epg_now_playing')).toHaveLength(1);
  expect(on('events_live')[0]).toMatchObject({ type: 'LIVE', live: true });
  expect(on('events_not_live')[0]).toMatchObject({ type: 'LIVE', live: false });
  // This message is a string of JSON, whereas those about events arrive as objects.
  const { programmingInfo } = JSON.parse(on('epg_now_playing')[0]);
  expect(programmingInfo).toHaveLength(channels.length);
  expect(programmingInfo[0]).toMatchObject({
    liveEventId: channels[0]?.eventId,
    defaultLocale: { language: 'en', region: 'US' },
    currentProgramme: { programme: { localisedValues: { en_US: expect.any(String) } } },
    nextProgramme: { startDate: programmingInfo[0].currentProgramme.endDate },
  });
});

test('an event that starts late is announced when it is live', async () => {
  const demo = await demoForTest();
  const { clock } = demo.world;
  // Looks for an event that goes on air after its scheduled start. If the catalogue has none in
  // the next hour, the test fails with a clear message.
  const lateEvent = eventsStarting(clock.now(), clock.now() + HOUR).find(
    ({ start, onAir }) => onAir > start,
  );
  if (!lateEvent) throw new Error('No event starts late within an hour');
  const { received } = await subscribeTo(demo, ['events_live']);
  const receivedIds = () => received.map(({ message }) => message.id);

  // Moves the clock to one second after the scheduled start. If it is 10:00:00 and the event is
  // due at 10:20:00, that is 20 minutes and 1 second.
  clock.forward(lateEvent.start + SECOND - clock.now());
  await demo.signInAsGuest();
  expect((await demo.get(`/event/${lateEvent.id}`)).body.live).toBe(false);
  // Polling can't show that a message is absent. The marker is sent last on the same channel, so
  // once it has arrived, an earlier announcement would have arrived too.
  publish(demo.world, channelOf('events_live'), { id: 'marker' });
  await expect.poll(receivedIds).toContain('marker');
  expect(receivedIds()).not.toContain(lateEvent.id);

  // The clock is now 61 seconds past the scheduled start, so the delay of the event must not be
  // longer than that.
  clock.forward(MINUTE);
  await expect.poll(receivedIds).toContain(lateEvent.id);
  expect((await demo.get(`/event/${lateEvent.id}`)).body.live).toBe(true);
});

test('a subscription ends when the client closes the connection', async () => {
  const { address, world } = await demoForTest();
  const channel = channelOf('events_live');
  const path = `/realtime/v2/subscribe/${world.secrets.subscribeKeys.events}/${channel}/0`;
  const hangUp = new AbortController();
  // With a timetoken other than 0 the request isn't the first handshake, so the service holds it
  // open until there is a message.
  const listening = fetch(`${address}${path}?tt=1`, { signal: hangUp.signal });
  await expect.poll(() => world.log.requestsTo(path)).toHaveLength(1);
  // The request is logged on arrival but has no status while it is still waiting.
  expect(world.log.requestsTo(path)[0]?.status).toBeUndefined();

  hangUp.abort();
  await expect(listening).rejects.toThrow();
  // The status appears only when the service has ended the request, which shows that it noticed
  // the closed connection.
  await expect.poll(() => world.log.requestsTo(path)[0]?.status).toBe(200);
});
