/*
 * Checks when a beacon sends heartbeats, what they contain, and how reported positions change the
 * films and the history that are loaded later. `playback` connects a beacon to the demo service
 * and gives the tests a clock that they move by hand. A heartbeat is due when this clock has
 * advanced by the interval since the last one was sent, so `play` can trigger one. Responses
 * arrive in real time, which is why the tests wait with `answered` or await the call before they
 * read the results. Faults of the demo service delay, drop or replace responses.
 */
import { expect, test, vi } from 'vitest';
import { channels, films } from '../../../../demo/catalogue/titles';
import { $tokens } from '../../../foundation/tokens';
import type { SectionAnswer } from '../../../lib/store/content/actions';
import { ContentApi } from '../../../lib/store/content/api';
import { ContentMap } from '../../../lib/store/content/ContentMap';
import { groupVideosByDay } from '../../../lib/store/content/playback';
import { ContentSection, Endpoints } from '../../../lib/store/content/vocabulary';
import { type AppStore, setStore } from '../../../lib/store/core/holder';
import { serviceForTest } from '../../../lib/store/testing';
import { createBeacon } from './Beacon';
import { BEACON_ERRORS } from './playbackAlerts';

const film = { type: 'VOD', id: films.find(({ licenceId }) => !licenceId)?.id ?? 0 } as const;
const channel = { type: 'LIVE', id: channels[0]?.eventId ?? 0, watchProgress: 0 } as const;

/**
 * Creates a beacon that sends heartbeats to the demo service. `play` changes `performance.now()`, but
 * not the date, because heartbeats must not depend on the date.
 */
async function playback() {
  const { demo } = await serviceForTest();
  // `createBeacon` builds the absolute URL of its heartbeats right away, so the address has to be
  // set before.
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
    heartbeats: () =>
      demo.world.log.requestsTo('/beacon').flatMap(({ body }) => body as Record<string, unknown>[]),
    // If two heartbeats are pending, the first response already clears this flag.
    answered: () => vi.waitFor(() => expect(beacon.state.isSendingBeacon).toBe(false)),
    /**
     * Moves the clock forward by some seconds, and passes the new position of the video to the beacon.
     */
    play(seconds: number, position: number) {
      now += seconds * 1000;
      beacon.progress = position;
    },
  };
}

test('the first heartbeat is sent at once, and the next ones at the interval of the service', async () => {
  const { answered, beacon, heartbeats, play } = await playback();
  beacon.video = { ...film, watchProgress: 120 };
  beacon.send();
  await answered();
  const { cid, startedAt } = beacon.state;
  const first = { video: film.id, cid, startedAt, action: 2, progress: 120 };
  expect(heartbeats()).toEqual([first]);

  // The interval of the service has replaced the default of 5 s, so nothing is due at 9.9 s. At 10
  // s, 130.8 is sent, rounded down to 130. The third call comes while that heartbeat is pending,
  // so 131 isn't sent.
  play(9.9, 129.9);
  play(0.1, 130.8);
  play(0.2, 131);
  await answered();
  expect(heartbeats()).toEqual([first, { ...first, progress: 130 }]);

  // A new video resets the time of the last heartbeat, so the next one is due at once. `cid` and
  // `startedAt` stay the same, because they belong to the playback.
  beacon.video = channel;
  beacon.send();
  await answered();
  expect(heartbeats()[2]).toEqual({ video: channel.id, cid, startedAt, action: 3 });
});

test('a fourth device is rejected until another one stops', async () => {
  const { answered, beacon, heartbeats, onError, play } = await playback();
  const others = [createBeacon(), createBeacon(), createBeacon()];
  for (const one of [...others, beacon]) {
    one.video = { ...film, watchProgress: 0 };
    await one.sendImmediate();
  }
  const [rejection] = onError.mock.lastCall ?? [];
  expect(BEACON_ERRORS[rejection?.status]).toMatchObject({ key: 'CONFLICT', code: 'ATV-004' });

  await others[0]?.sendImmediate(true);
  // The rejection left the default interval of 5,000 ms unchanged, so the next heartbeat is due
  // exactly now.
  play(5, 5);
  await answered();
  expect(heartbeats().at(-1)).toMatchObject({ cid: beacon.state.cid, progress: 5 });
  expect(onError).toHaveBeenCalledTimes(1);
});

test('no heartbeat is sent in the session of the next viewer', async () => {
  const { beacon, heartbeats } = await playback();
  beacon.video = { ...film, watchProgress: 0 };
  await beacon.sendImmediate();
  // The beacon keeps the session in which it was created. From here on it differs from the current
  // one, so even the last heartbeat is skipped.
  await $tokens.end();
  await beacon.stop(true);
  expect(heartbeats()).toHaveLength(1);
});

test('the reported position overrides older ones, but not those of another device or another viewer', async () => {
  const { beacon, demo, play } = await playback();
  const getPosition = async (sent?: number) => {
    const path = `/api/v2/vod/${film.id}`;
    const body = { ...film, watchProgress: sent };
    demo.world.faults.add({ method: 'GET', path, status: 200, body, times: 1 });
    return (await ContentApi.getById(film)).watchProgress;
  };
  beacon.video = { ...film, watchProgress: 60 };
  await beacon.sendImmediate();
  play(5, 600);
  // The film may be opened again before the service has responded to the last heartbeat.
  demo.world.faults.add({ path: '/beacon', delay: 500, times: 1 });
  play(5, 900.4);
  const isStopped = beacon.stop(true);
  expect(await getPosition(60)).toBe(900);
  const { claims } = $tokens;
  $tokens.claims = { ...claims, pro: { id: 'other', tp: 'a' } };
  await isStopped;
  expect(await getPosition(60)).toBe(60);
  $tokens.claims = claims;
  // This beacon never reported 1200, so the value counts as the position of another device and is
  // kept.
  expect(await getPosition(1200)).toBe(1200);
  // New and old responses can alternate.
  expect(await getPosition(900)).toBe(900);
  expect(await getPosition(60)).toBe(900);
});

test.each([
  ['rejected', 0, { status: 403, body: { status: 403 } }],
  ['lost', 900, { drop: true }],
])('after a %s heartbeat, the film continues at %i s', async (_, position, fault) => {
  const { beacon, demo } = await playback();
  demo.world.faults.add({ path: '/beacon', ...fault });
  beacon.video = { ...film, watchProgress: 0 };
  // No heartbeat has been sent yet, so this line already sends one. `stop` then sends a second one
  // without waiting for the first.
  beacon.progress = 900;
  await beacon.stop(true);
  expect((await ContentApi.getById(film)).watchProgress ?? 0).toBe(position);
});

test('a lost heartbeat is not a rejection and does not delay the next one', async () => {
  const { answered, beacon, demo, heartbeats, onError, play } = await playback();
  demo.world.faults.add({ path: '/beacon', drop: true, times: 1 });
  beacon.video = { ...film, watchProgress: 0 };
  beacon.send();
  await answered();
  // The missing status is what tells a lost response from a rejection.
  expect(onError).toHaveBeenCalledExactlyOnceWith(
    expect.not.objectContaining({ status: expect.anything() }),
  );
  play(5, 5);
  await answered();
  expect(heartbeats().at(-1)).toMatchObject({ progress: 5 });
});

// 3 s is below the minimum of 4,000 ms and is ignored like a missing value, so the default of
// 5,000 ms stays. 12 s is accepted as 12,000 ms.
test.each([
  ['a longer interval', { heartbeatInterval: 12 }, 12_000],
  ['an interval that is too short', { heartbeatInterval: 3 }, 5000],
  ['no interval', {}, 5000],
  ['no body', null, 5000],
])('the interval is valid after a response with %s', async (_, body, interval) => {
  const { beacon, demo, onError } = await playback();
  demo.world.faults.add({ path: '/beacon', status: 200, body });
  beacon.video = { ...film, watchProgress: 0 };
  await beacon.sendImmediate();
  expect(beacon.state.interval).toBe(interval);
  expect(onError).not.toHaveBeenCalled();
  beacon.video = channel;
  expect(beacon.state.interval).toBe(5000);
});

test('the last heartbeat is sent at once, even while another one is pending, and stops the others', async () => {
  const { answered, beacon, demo, heartbeats, play } = await playback();
  demo.world.faults.add({ path: '/beacon', delay: 100, times: 1 });
  beacon.video = { ...film, watchProgress: 0 };
  beacon.send();
  // The first heartbeat is still pending, so this position isn't sent here but by `stop`, which
  // doesn't check whether a heartbeat is due.
  play(1, 31);
  beacon.stop(true);
  // The reset clears the pending flag and the time of the last heartbeat, but keeps the video.
  // Only `isStopped` still holds back position 50, and after `start`, 51 is sent at once.
  beacon.resetState();
  play(20, 50);
  beacon.start();
  play(0, 51);
  await vi.waitFor(() => expect(heartbeats()).toHaveLength(3));
  await answered();
  const sent = heartbeats().map(({ progress, nature = '' }) => `${progress}${nature}`);
  expect(sent.sort()).toEqual(['0', '31last', '51']);
});

test('a watched film is the latest one in the history, even if the response is older', async () => {
  const { answered, beacon, demo } = await playback();
  const getHistory = async () => {
    const request = { section: ContentSection.HISTORY, endpoint: Endpoints.HISTORY };
    const answer = (await ContentApi.getSection(request)) as SectionAnswer;
    return groupVideosByDay(answer.vods ?? []).flatMap(({ videos }) => videos.map(({ id }) => id));
  };
  const [latest, ...earlier] = await getHistory();
  const { body: watched } = await demo.get(`/vod/${earlier[0]}`);
  const { body: unwatched } = await demo.get(`/vod/${film.id}`);
  const contents = new ContentMap().with({
    [`VOD.${watched.id}`]: watched,
    [`VOD.${film.id}`]: unwatched,
  });
  setStore({ getState: () => ({ content: { contents } }) } as unknown as AppStore);
  // Accept the heartbeats without saving them, so that the history remains the same.
  demo.world.faults.add({ path: '/beacon', status: 200, body: {} });
  for (const { id } of [watched, unwatched]) {
    // `playback` has fixed the date, so both films would otherwise be watched at the same time.
    // Each round adds a second to the mocked date, which makes the second film the latest.
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
    beacon.video = { type: 'VOD', id, watchProgress: 60 };
    beacon.send();
    await answered();
  }
  // The film that was already in the history moves towards the front and isn't listed twice.
  expect(await getHistory()).toEqual([film.id, watched.id, latest, ...earlier.slice(1)]);
});
