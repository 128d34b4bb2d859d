import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { channelOf, publish } from '../../demo/families/realtime';
import { demoForTest } from '../../demo/testing';
import { createClientStore } from '../../test/clientStore';
import { LiveEventActions } from '../lib/store/liveEvent/actions';
import { pubnubChannels } from './pubnubChannels';
import { pinLoginPubnubConfig, pubnubConfig } from './pubnubConfig';

beforeEach(() => vi.resetModules());

/** A client that was loaded from the demo service, and how that hears of its channels. */
async function connected() {
  const demo = await demoForTest();
  vi.stubGlobal('location', { origin: demo.address });
  const { WebSocketManager } = await import('./WebSocketManager');
  onTestFinished(WebSocketManager.disconnect);
  const dispatch = vi.fn();
  /** The first request only asks for the time from which the client wants to hear. */
  const isHeard = (subject: string) =>
    demo.world.log.entries.some(
      ({ path, query }) => path.includes(channelOf(subject)) && Number(query.tt) > 0,
    );
  return { WebSocketManager, dispatch, isHeard, world: demo.world };
}

test('a message of the service becomes an action, and knows what is on the screen', async () => {
  const { WebSocketManager, dispatch, isHeard, world } = await connected();
  WebSocketManager.setup({ pubnubConfig, dispatch });
  WebSocketManager.subscribeToChannels(pubnubChannels.liveWithHandlers());
  WebSocketManager.addEventListeners([channelOf('events_not_live')], (id) => id === 5);
  await expect.poll(() => isHeard('events_not_live')).toBe(true);
  const content = { id: 5, live: false };
  publish(world, channelOf('events_not_live'), content);
  const action = LiveEventActions.removeEvent({ content, shouldUpdateContent: true });
  await expect.poll(() => dispatch.mock.calls).toEqual([[action]]);
});

test('live events are asked for anew once their messages come, also when the service failed first', async () => {
  const { WebSocketManager, dispatch, isHeard, world } = await connected();
  const asked = vi.spyOn(createClientStore(), 'dispatch').mockImplementation((action) => action);
  vi.spyOn(Math, 'random').mockReturnValue(0);
  world.faults.add({ path: '/realtime/v2/subscribe/*', status: 503, times: 1 });
  WebSocketManager.setup({ pubnubConfig, dispatch });
  WebSocketManager.subscribeToChannels(pubnubChannels.liveWithHandlers());
  await expect.poll(() => isHeard('events_live')).toBe(true);
  await expect
    .poll(() => asked.mock.calls)
    .toEqual([[LiveEventActions.fetchRequest({ p: 1, rpp: 10 })]]);
});

test('a device code has a key of its own, and live events go on beside it', async () => {
  const { WebSocketManager, dispatch, isHeard, world } = await connected();
  WebSocketManager.setup({ pubnubConfig, dispatch });
  WebSocketManager.subscribeToChannels(pubnubChannels.epgWithHandlers());
  const received: unknown[] = [];
  const channel = `${pubnubChannels.pinLogin()}-A1`;
  WebSocketManager.setup({ pubnubConfig: pinLoginPubnubConfig, dispatch });
  WebSocketManager.subscribe({ channel, handler: ({ message }) => received.push(message) });
  await expect.poll(() => isHeard('epg_now_playing') && isHeard('pinLogin-A1')).toBe(true);

  publish(world, channel, '{"pin":1}');
  await expect.poll(() => received).toEqual(['{"pin":1}']);
  publish(world, pubnubChannels.epg(), '{"programmingInfo":[]}');
  await expect.poll(() => dispatch.mock.calls).toHaveLength(1);

  WebSocketManager.unsubscribe(channel);
  publish(world, channel, '{"pin":2}');
  publish(world, pubnubChannels.epg(), '{"programmingInfo":[]}');
  await expect.poll(() => dispatch.mock.calls).toHaveLength(2);
  expect(received).toHaveLength(1);
});

test('what was said while the client was away reaches it afterwards', async () => {
  const { WebSocketManager, dispatch, isHeard, world } = await connected();
  // The set may send the client away before any screen listens.
  WebSocketManager.disconnect();
  WebSocketManager.reconnect();
  expect(WebSocketManager.isRunning()).toBe(false);

  WebSocketManager.setup({ pubnubConfig, dispatch });
  WebSocketManager.subscribeToChannels(pubnubChannels.epgWithHandlers());
  await expect.poll(() => isHeard('epg_now_playing')).toBe(true);
  WebSocketManager.disconnect();
  await new Promise((resolve) => setTimeout(resolve, 50));
  publish(world, pubnubChannels.epg(), '{"programmingInfo":[]}');
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(dispatch).not.toHaveBeenCalled();
  WebSocketManager.reconnect();
  await expect.poll(() => dispatch.mock.calls).toHaveLength(1);
});
