import { expect, test, vi } from 'vitest';
import { channels, films } from '../../../../demo/catalogue/titles';
import { $tokens } from '../../../foundation/tokens';
import { serviceForTest } from '../../../lib/store/testing';
import { createBeacon } from './Beacon';
import { BEACON_ERRORS } from './playbackAlerts';

const film = { type: 'VOD', id: films.find(({ licenceId }) => !licenceId)?.id ?? 0 } as const;
const channel = { type: 'LIVE', id: channels[0]?.eventId ?? 0, watchProgress: 0 } as const;

/**
 * A playback that sends its heartbeats to the demo service. The test moves the monotonic clock; the date stands
 * still, since a device may put it back while a video plays.
 */
async function playback() {
  const { demo } = await serviceForTest();
  vi.stubGlobal('location', new URL(demo.address));
  let now = performance.now();
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  vi.spyOn(Date, 'now').mockReturnValue(Date.now());
  const onError = vi.fn();
  const beacon = createBeacon(onError);
  return {
    beacon,
    demo,
    onError,
    /** What reached the service. */
    heartbeats: () =>
      demo.world.log.on('/beacon').flatMap(({ body }) => body as Record<string, unknown>[]),
    answered: () => vi.waitFor(() => expect(beacon.state.isSendingBeacon).toBe(false)),
    /** Plays on for some seconds, up to a position. */
    play(seconds: number, position: number) {
      now += seconds * 1000;
      beacon.progress = position;
    },
  };
}

test('the service hears of a video at once, and then as often as it wants', async () => {
  const { answered, beacon, heartbeats, play } = await playback();
  beacon.video = { ...film, watchProgress: 120 };
  beacon.send();
  await answered();
  const { cid, startedAt } = beacon.state;
  const first = { video: film.id, cid, startedAt, action: 2, progress: 120 };
  expect(heartbeats()).toEqual([first]);

  play(9.9, 129.9);
  play(0.1, 130.8);
  play(0.2, 131);
  await answered();
  expect(heartbeats()).toEqual([first, { ...first, progress: 130 }]);

  beacon.video = channel;
  beacon.send();
  await answered();
  expect(heartbeats()[2]).toEqual({ video: channel.id, cid, startedAt, action: 3 });
});

test('a fourth screen is refused, and asks again until another one stops', async () => {
  const { answered, beacon, heartbeats, onError, play } = await playback();
  const others = [createBeacon(), createBeacon(), createBeacon()];
  for (const one of [...others, beacon]) {
    one.video = { ...film, watchProgress: 0 };
    await one.sendImmediate();
  }
  const [refusal] = onError.mock.lastCall ?? [];
  expect(BEACON_ERRORS[refusal?.status]).toMatchObject({ key: 'CONFLICT', code: 'ATV-004' });

  await others[0]?.sendImmediate(true);
  play(5, 5);
  await answered();
  expect(heartbeats().at(-1)).toMatchObject({ cid: beacon.state.cid, progress: 5 });
  expect(onError).toHaveBeenCalledTimes(1);
});

test('what one viewer watched is not told in the name of the next', async () => {
  const { beacon, heartbeats } = await playback();
  beacon.video = { ...film, watchProgress: 0 };
  await beacon.sendImmediate();
  await $tokens.end();
  await beacon.stop(true);
  expect(heartbeats()).toHaveLength(1);
});

test('a heartbeat that gets lost is no refusal and holds up none of the next', async () => {
  const { answered, beacon, demo, heartbeats, onError, play } = await playback();
  demo.world.faults.add({ path: '/beacon', drop: true, times: 1 });
  beacon.video = { ...film, watchProgress: 0 };
  beacon.send();
  await answered();
  expect(onError).toHaveBeenCalledExactlyOnceWith(
    expect.not.objectContaining({ status: expect.anything() }),
  );
  play(5, 5);
  await answered();
  expect(heartbeats().at(-1)).toMatchObject({ progress: 5 });
});

test.each([
  ['a longer pause', { heartbeatInterval: 12 }, 12_000],
  ['a pause that is too short', { heartbeatInterval: 3 }, 5000],
  ['no pause', {}, 5000],
  ['nothing at all', null, 5000],
])('the service may ask for %s', async (_, body, interval) => {
  const { beacon, demo, onError } = await playback();
  demo.world.faults.add({ path: '/beacon', status: 200, body });
  beacon.video = { ...film, watchProgress: 0 };
  await beacon.sendImmediate();
  expect(beacon.state.interval).toBe(interval);
  expect(onError).not.toHaveBeenCalled();
  beacon.video = channel;
  expect(beacon.state.interval).toBe(5000);
});

test('who leaves says so at once, whatever is still on its way, and nothing after it', async () => {
  const { answered, beacon, demo, heartbeats, play } = await playback();
  demo.world.faults.add({ path: '/beacon', delay: 100, times: 1 });
  beacon.video = { ...film, watchProgress: 0 };
  beacon.send();
  play(1, 31);
  beacon.stop(true);
  beacon.resetState();
  play(20, 50);
  beacon.start();
  play(0, 51);
  await vi.waitFor(() => expect(heartbeats()).toHaveLength(3));
  await answered();
  const sent = heartbeats().map(({ progress, nature = '' }) => `${progress}${nature}`);
  expect(sent.sort()).toEqual(['0', '31last', '51']);
});
