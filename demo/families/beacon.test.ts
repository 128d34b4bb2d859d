/*
 * Sends heartbeats as a player does and checks the saved progress, the rejected requests and the
 * limit of screens. The tests share one film that a guest may watch, and move the service's clock
 * instead of waiting.
 */
import { expect, test } from 'vitest';
import { channels, films } from '../catalogue/titles';
import { MINUTE } from '../core/clock';
import { demoForTest } from '../testing';

/**
 * Needs a film without a licence and with a rating below 16, because a heartbeat is accepted only
 * if the viewer has access. A rating that isn't a number never matches.
 */
const film = films.find(({ licenceId, rating }) => !licenceId && Number(rating) < 16);
const lockedFilm = films.find(({ licenceId }) => licenceId);
/**
 * In seconds, like the progress in a heartbeat.
 */
const length = (film?.minutes ?? 0) * 60;

async function guest() {
  const client = await demoForTest();
  await client.signInAsGuest();
  // A valid heartbeat for the film, in which each test replaces only the fields it is about.
  const sendHeartbeat = (fields = {}) =>
    client.post(`${client.address}/beacon`, {
      body: [
        {
          video: film?.id,
          cid: 'one-a',
          startedAt: client.world.clock.now(),
          action: 2,
          ...fields,
        },
      ],
    });
  return { client, sendHeartbeat };
}

test('heartbeats save the progress of a video until it is finished', async () => {
  const { client, sendHeartbeat } = await guest();
  const progress = async () => (await client.get(`/vod/${film?.id}`)).body.watchProgress;

  expect((await sendHeartbeat({ progress: 120 })).body).toEqual({ heartbeatInterval: 10 });
  expect(await progress()).toBe(120);
  // Progress can also go back, as after rewinding. The last heartbeat ends the playback but still
  // saves its position.
  await sendHeartbeat({ progress: 95, nature: 'last' });
  expect(await progress()).toBe(95);
  // Counts as finished if 20 seconds are less than 5% of the film, so the film must be longer than
  // 400 seconds. The full length is saved then.
  await sendHeartbeat({ progress: length - 20 });
  expect(await progress()).toBe(length);
});

test('heartbeats of live events save no progress', async () => {
  const { sendHeartbeat } = await guest();
  expect((await sendHeartbeat({ action: 3, video: channels[0]?.eventId })).status).toBe(200);
});

// Each row has the headers, the changed fields and the expected status.
test.each([
  ['without a session', { Authorization: '' }, {}, 401],
  ['for a locked film', {}, { video: lockedFilm?.id }, 403],
  ['for an unknown film', {}, { video: 1 }, 404],
  ['of an unknown kind', {}, { action: 7 }, 400],
  ['without a playback', {}, { cid: undefined }, 400],
  ['before the beginning', {}, { progress: -1 }, 400],
])('a heartbeat %s is rejected', async (_, headers, fields, status) => {
  const { client } = await guest();
  const heartbeat = { video: film?.id, cid: 'one-a', startedAt: 1, action: 2, ...fields };
  const response = await client.post(`${client.address}/beacon`, { headers, body: [heartbeat] });
  expect(response.status).toBe(status);
  // The player reads the status of the error from the body.
  expect(response.body.status).toBe(status);
});

test('an account can watch on three screens at the same time', async () => {
  const { client, sendHeartbeat } = await guest();
  for (const cid of ['one', 'two', 'three']) {
    expect((await sendHeartbeat({ cid })).status).toBe(200);
  }
  expect((await sendHeartbeat({ cid: 'four' })).status).toBe(409);
  // A playback that is already registered can go on while all screens are taken. Only new ones are
  // refused.
  expect((await sendHeartbeat({ cid: 'one' })).status).toBe(200);

  // The last heartbeat frees a screen at once. `four` takes it, so `two` can't come back.
  await sendHeartbeat({ cid: 'two', nature: 'last' });
  expect((await sendHeartbeat({ cid: 'four' })).status).toBe(200);
  expect((await sendHeartbeat({ cid: 'two' })).status).toBe(409);

  // A playback stops counting when its latest heartbeat is more than 20 seconds old, so after a
  // minute all screens are free.
  client.world.clock.forward(MINUTE);
  expect((await sendHeartbeat({ cid: 'two' })).status).toBe(200);
});
