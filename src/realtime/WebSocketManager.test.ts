/*
 * Runs the real-time connection against a demo service, from setting a subscribe key to the action
 * that is dispatched. Each test starts a client, sets a key, subscribes to channels and waits
 * until the service has logged a waiting request before it publishes. Results arrive
 * asynchronously, so the tests poll the calls of a mocked dispatch or a list of received messages.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { channelOf, publish } from '../../demo/families/realtime';
import { demoForTest } from '../../demo/testing';
import { createClientStore } from '../../test/clientStore';
import { LiveEventActions } from '../lib/store/liveEvent/actions';
import { pubnubChannels } from './pubnubChannels';
import { pinLoginPubnubConfig, pubnubConfig } from './pubnubConfig';

// The manager keeps its subscribers, listeners and current key in module variables. After the
// reset, the dynamic import in `startClient` creates them anew, so no test inherits a connection
// from the one before.
beforeEach(() => vi.resetModules());

/** Starts a client that is connected to the demo service. */
async function startClient() {
  const demo = await demoForTest();
  vi.stubGlobal('location', { origin: demo.address });
  const { WebSocketManager } = await import('./WebSocketManager');
  // Can be passed without its object, since `disconnect` doesn't use `this`. It pauses the
  // subscribers of all keys.
  onTestFinished(WebSocketManager.disconnect);
  const dispatch = vi.fn();
  /**
   * Returns whether the client waits for messages of this PubNub channel. The client's first request
   * doesn't count: the service answers it at once with the start time (`tt`) for the next request.
   */
  const isSubscribed = (subject: string) =>
    demo.world.log.entries.some(
      ({ path, query }) => path.includes(channelOf(subject)) && Number(query.tt) > 0,
    );
  return { WebSocketManager, dispatch, isSubscribed, world: demo.world };
}

test('a message of the service becomes an action that says whether the event is on the screen', async () => {
  const { WebSocketManager, dispatch, isSubscribed, world } = await startClient();
  WebSocketManager.setup({ pubnubConfig, dispatch });
  WebSocketManager.subscribeToChannels(pubnubChannels.liveWithHandlers());
  // Plays the part of a screen that shows event 5. It may be added after subscribing, because the
  // manager looks up the listener for each message as it arrives.
  WebSocketManager.addEventListeners([channelOf('events_not_live')], (id) => id === 5);
  await expect.poll(() => isSubscribed('events_not_live')).toBe(true);
  const content = { id: 5, live: false };
  publish(world, channelOf('events_not_live'), content);
  const action = LiveEventActions.removeEvent({ content, shouldUpdateContent: true });
  await expect.poll(() => dispatch.mock.calls).toEqual([[action]]);
});

test('live events are requested again when their channel opens, also after an error of the service', async () => {
  const { WebSocketManager, dispatch, isSubscribed, world } = await startClient();
  // The request for live events goes to the client's store, not to the `dispatch` given to
  // `setup`. The mock only records the action, so nothing is fetched.
  const storeDispatch = vi
    .spyOn(createClientStore(), 'dispatch')
    .mockImplementation((action) => action);
  vi.spyOn(Math, 'random').mockReturnValue(0);
  // Fails a single subscribe request, so that the channel opens through a later attempt.
  world.faults.add({ path: '/realtime/v2/subscribe/*', status: 503, times: 1 });
  WebSocketManager.setup({ pubnubConfig, dispatch });
  WebSocketManager.subscribeToChannels(pubnubChannels.liveWithHandlers());
  await expect.poll(() => isSubscribed('events_live')).toBe(true);
  await expect
    .poll(() => storeDispatch.mock.calls)
    .toEqual([[LiveEventActions.fetchRequest({ p: 1, rpp: 10 })]]);
});

test("a second subscribe key for signing in with a code doesn't interrupt the first", async () => {
  const { WebSocketManager, dispatch, isSubscribed, world } = await startClient();
  WebSocketManager.setup({ pubnubConfig, dispatch });
  WebSocketManager.subscribeToChannels(pubnubChannels.epgWithHandlers());
  const received: unknown[] = [];
  const channel = `${pubnubChannels.pinLogin()}-A1`;
  // Makes the second key the current one. The guide channel stays with the subscriber of the first
  // key, as a subscription belongs to the key that was current when it was made.
  WebSocketManager.setup({ pubnubConfig: pinLoginPubnubConfig, dispatch });
  WebSocketManager.subscribe({ channel, handler: ({ message }) => received.push(message) });
  await expect
    .poll(() => isSubscribed('epg_now_playing') && isSubscribed('pinLogin-A1'))
    .toBe(true);

  publish(world, channel, '{"pin":1}');
  await expect.poll(() => received).toEqual(['{"pin":1}']);
  publish(world, pubnubChannels.epg(), '{"programmingInfo":[]}');
  await expect.poll(() => dispatch.mock.calls).toHaveLength(1);

  WebSocketManager.unsubscribe(channel);
  publish(world, channel, '{"pin":2}');
  // That a message doesn't arrive can't be polled, so this guide message, published after the
  // second pin, gives the test something to wait for.
  publish(world, pubnubChannels.epg(), '{"programmingInfo":[]}');
  await expect.poll(() => dispatch.mock.calls).toHaveLength(2);
  expect(received).toHaveLength(1);
});

test('messages that were published while the client was disconnected are delivered afterwards', async () => {
  const { WebSocketManager, dispatch, isSubscribed, world } = await startClient();
  // Disconnect and reconnect before any screen has subscribed, as when the client is sent to the
  // background early. No connection is needed yet.
  WebSocketManager.disconnect();
  WebSocketManager.reconnect();
  expect(WebSocketManager.isRunning()).toBe(false);

  WebSocketManager.setup({ pubnubConfig, dispatch });
  WebSocketManager.subscribeToChannels(pubnubChannels.epgWithHandlers());
  await expect.poll(() => isSubscribed('epg_now_playing')).toBe(true);
  WebSocketManager.disconnect();
  // Disconnecting happens asynchronously, after the manager has awaited its client. Without this
  // pause, the message could still arrive over the open connection.
  await new Promise((resolve) => setTimeout(resolve, 50));
  publish(world, pubnubChannels.epg(), '{"programmingInfo":[]}');
  // Leaves time for a delivery that must not happen, since the next check looks only once.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(dispatch).not.toHaveBeenCalled();
  WebSocketManager.reconnect();
  await expect.poll(() => dispatch.mock.calls).toHaveLength(1);
});
