/*
 * Checks which plans an account is offered and which titles they unlock. The tests change the
 * status of a plan through the demo's control endpoint, or sign in with an account that already
 * has one, and then request the list and the titles again. statusesOf shortens the list to one
 * text per plan, and `locked` has one title of each type that needs a plan.
 */
import { expect, test } from 'vitest';
import { videos } from '../catalogue/catalogue';
import { eventsStarting } from '../catalogue/events';
import { plans } from '../catalogue/plans';
import { films } from '../catalogue/titles';
import { DAY } from '../core/clock';
import { demoSignIn } from '../people/accounts';
import { createHouseholds } from '../people/households';
import { nobody } from '../records/publicRecords';
import { demoForTest } from '../testing';

/**
 * The parts of an entry in the plan list that these tests read. `paymentProviderInfo` is null
 * unless the plan is active and has a provider.
 */
interface Entry {
  licence: { id: number; name: string; description: string; androidIAPCodes: string[] };
  licenceStatus: { status: string };
  paymentProviderInfo: { type: string } | null;
}

const { withPlan } = demoSignIn();

/** Returns the status and the payment provider of each plan, by the plan's name. */
async function statusesOf(client: Awaited<ReturnType<typeof demoForTest>>) {
  const entries: Entry[] = (await client.get('/licence')).body;
  return Object.fromEntries(
    entries.map(({ licence, licenceStatus, paymentProviderInfo }) => [
      licence.name,
      [licenceStatus.status, paymentProviderInfo?.type].filter(Boolean).join(' '),
    ]),
  );
}

test('the list has the plans of the account and those that it can buy', async () => {
  const client = await demoForTest();
  await client.signIn(withPlan.email);
  // toEqual also fails if there are more plans than these. Plans that can only be acquired
  // elsewhere, and that the account doesn't have, must therefore be missing.
  expect(await statusesOf(client)).toEqual({
    Corvane: 'ACTIVE',
    Cinema: 'ACTIVE STRIPE',
    'Cinema Plus': 'INACTIVE',
    Arena: 'INACTIVE',
    'Arena Year': 'INACTIVE',
    'Fight Night Pass': 'INACTIVE',
  });
});

test('plans have translated texts, but the same product ids', async () => {
  const client = await demoForTest();
  await client.signIn();
  const passIn = async (language: string) => {
    const headers = { 'Accept-Language': language };
    const entries: Entry[] = (await client.get('/licence', { headers })).body;
    // The plan is found by its id, because its name depends on the language.
    return entries.find(({ licence }) => licence.id === plans.fightNight.id)?.licence;
  };
  const [english, german] = await Promise.all(['en-US', 'de-DE'].map(passIn));
  expect(german?.name).toBe('Fight-Night-Pass');
  expect(german?.description).not.toBe(english?.description);
  expect(german?.androidIAPCodes).toEqual(english?.androidIAPCodes);
});

/**
 * One title of each type, chosen by its `licenceId` when the tests are loaded. The episode is a
 * video with a plan that isn't one of the films, and the fight night starts within the next seven
 * days.
 */
const locked = {
  film: `/vod/${films.find(({ licenceId }) => licenceId === plans.cinema.id)?.id}`,
  episode: `/vod/${videos.find((video) => video.licenceId && !films.includes(video))?.id}`,
  'fight night': `/event/${eventsStarting(Date.now(), Date.now() + 7 * DAY).find(({ licenceId }) => licenceId)?.id}`,
};

// The film is chosen for belonging to the plan `cinema`, so the first case shows that the larger
// plan unlocks it too. In the last case the plan becomes active, but the title stays locked.
test.each([
  ['cinemaPlus', 'film', true],
  ['campus', 'episode', true],
  ['fightNight', 'fight night', true],
  ['cinemaPlus', 'fight night', false],
] as const)('%s unlocks a %s: %s', async (name, title, isOpen) => {
  const client = await demoForTest();
  await client.signIn();
  // Sets the plan for the account that `signIn` uses without an email address, so the client
  // doesn't have to sign in again to see the effect.
  const setStatus = (status: string) =>
    client.post(`${client.address}/control/plans`, {
      body: { email: demoSignIn().email, licenceId: plans[name].id, status },
    });
  const access = async () => (await client.get(locked[title])).body.accessLevel;
  expect(await access()).toBe('DENIED');
  await setStatus('ACTIVE');
  expect(await access()).toBe(isOpen ? 'GRANTED' : 'DENIED');
  expect(await statusesOf(client)).toMatchObject({ [plans[name].name.en_US]: 'ACTIVE' });
  await setStatus('EXPIRED');
  expect(await access()).toBe('DENIED');
});

test('a plan unlocks the page, the streams and the heartbeats of its titles', async () => {
  const client = await demoForTest();
  const id = Number(locked.film.split('/').at(-1));
  const heartbeat = { video: id, cid: 'one-a', startedAt: client.world.clock.now(), action: 2 };
  const loadAccess = async () => {
    // The page, the stream and the heartbeat each check access on their own, so they have to
    // agree. The page answers with an action instead of an error.
    const [page, stream, beacon] = await Promise.all([
      client.get(`v1/view?type=vod&id=${id}`),
      client.get(`v3/stream/vod/${id}`),
      client.post(`${client.address}/beacon`, { body: [heartbeat] }),
    ]);
    const [start] = page.body.elements[0].attributes.actions;
    return [start.attributes.action, stream.status, beacon.status];
  };
  await client.signIn();
  // Both plans contain the film, so the page offers both, in this order.
  const licenceIds = [plans.cinema.id, plans.cinemaPlus.id];
  expect(await loadAccess()).toEqual([{ type: 'purchase', data: { licenceIds } }, 403, 403]);
  await client.signIn(withPlan.email);
  expect(await loadAccess()).toEqual([expect.objectContaining({ type: 'play' }), 200, 200]);
});

test('children see no plans', async () => {
  const client = await demoForTest();
  const { id, profiles } = createHouseholds().robin;
  const child = profiles.find(({ type }) => type === 'CHILD');
  // The token is issued directly, for a child's profile. The fields after the spread replace those
  // of `nobody`.
  const { authorisationToken } = client.world.tokens.issue({
    ...nobody,
    sub: id,
    pro: { id: child?.profileId ?? '', tp: 'c' },
  });
  client.signInWith(authorisationToken);
  expect((await client.get('/licence')).body).toEqual([]);
});
