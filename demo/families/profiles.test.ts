/*
 * Tests the profiles of an account over HTTP: which profile a session token carries, how the PIN
 * and the limits work, and what a child gets to see. Tests sign in through signInWithProfiles,
 * which starts a demo and reads the list of profiles. Choosing a profile returns a new token, and
 * tests that act as that profile have to pass it on, either in a header or with signInWith.
 */
import { jwtDecode } from 'jwt-decode';
import { expect, test } from 'vitest';
import { sectionNames } from '../catalogue/sections';
import { demoForTest } from '../testing';

/**
 * Decodes the payload without verifying the signature. The claim "pro" is optional because a token
 * has none until a profile is selected.
 */
const claimsIn = (token: string) => jwtDecode<{ pro?: { id: string; tp: string } }>(token);

async function signInWithProfiles(email?: string) {
  const client = await demoForTest();
  const tokens = await client.signIn(email);
  const list = async () => (await client.get('v1/profile')).body;
  const { items } = await list();
  // Gives undefined if the account has no profile of that name. Tests that sign in with another
  // email therefore take their profiles from list() instead of using main and child.
  const find = (name: string) =>
    items.find(({ displayName }: { displayName: string }) => displayName === name);
  // The id is sent twice because the endpoint answers 400 if the body and the path name different
  // profiles.
  const choose = (id: string, pin?: string) =>
    client.post(`v1/profile/${id}`, { body: { 'profile-id': id, pin } });
  return { client, tokens, list, main: find('Robin'), child: find('Mila'), choose };
}

test('the session token has the selected profile, also after a refresh', async () => {
  const { client, tokens, child, choose } = await signInWithProfiles();
  expect(claimsIn(tokens.authorisationToken).pro).toBeUndefined();
  const { body } = await choose(child.profileId);
  const chosen = { id: child.profileId, tp: 'c' };
  expect(claimsIn(body.authToken).pro).toEqual(chosen);

  // This refresh token was issued before the selection. The renewed token can have the profile
  // only because the server remembers it for the session.
  const { refreshToken } = tokens;
  const renewed = await client.post('/token/refresh', { body: { refreshToken } });
  expect(claimsIn(renewed.body.authorisationToken).pro).toEqual(chosen);
});

test('two televisions of one account can use different profiles', async () => {
  const { client, tokens, main, child, choose } = await signInWithProfiles();
  await choose(child.profileId);
  // Signing in again opens a second session, which the client uses from here on. The next choice
  // thus applies to the second television, and the refresh token of the first must still lead to
  // the child.
  const other = await client.signIn();
  await choose(main.profileId);
  const profiles = [tokens, other].map(async ({ refreshToken }) => {
    const { body } = await client.post('/token/refresh', { body: { refreshToken } });
    return claimsIn(body.authorisationToken).pro?.id;
  });
  expect(await Promise.all(profiles)).toEqual([child.profileId, main.profileId]);
});

test('a new account has to complete its main profile first', async () => {
  const { client, list } = await signInWithProfiles('sam@corvane.example');
  const { flow, items } = await list();
  expect([flow, items.length]).toEqual(['CREATE_PROFILE', 1]);
  // Sending the profile back unchanged is enough, since any valid update of the main profile ends
  // the CREATE_PROFILE flow.
  await client.put(`v1/profile/${items[0].profileId}`, { body: items[0] });
  expect((await list()).flow).toBe('NONE');
});

test('the PIN keeps children out of the profiles of adults', async () => {
  const { client, list, main, child, choose } = await signInWithProfiles();
  expect((await client.put('v1/profile/pin', { body: { pin: '2468' } })).status).toBe(204);
  expect((await list()).pinProtection).toBe('PROTECTED');

  // A child's profile opens without the PIN. The adult's is refused with no PIN and with a wrong
  // one, and opens only with 2468.
  expect((await choose(child.profileId)).status).toBe(200);
  expect((await choose(main.profileId)).status).toBe(403);
  expect((await choose(main.profileId, '1357')).status).toBe(403);
  expect((await choose(main.profileId, '2468')).status).toBe(200);

  const { authToken } = (await choose(child.profileId)).body;
  // The empty body has no PIN, which for the PUT request means removing it. A child may not do
  // that, but may ask for a new PIN with the POST request.
  const asChild = { headers: { Authorization: `Bearer ${authToken}` }, body: {} };
  expect((await client.put('v1/profile/pin', asChild)).status).toBe(403);
  expect((await client.post('v1/profile/pin', asChild)).status).toBe(204);
  // Asking for a new PIN must not lift the protection: the old one still applies.
  expect((await choose(main.profileId)).status).toBe(403);
});

// The counts follow from each other: the account begins with 3 profiles, Ida and Noor make 5,
// which is the maximum, and deleting Ida leaves 4.
test('profiles can be created, changed and deleted, up to the maximum number', async () => {
  const { client, list, main, choose } = await signInWithProfiles();
  const { avatar, type, preferences } = main;
  const create = (displayName: string) =>
    client.post('v1/profile', { body: { avatar, type, preferences, displayName } });
  const { id } = (await create('Ida')).body;
  const { authToken } = (await choose(id)).body;
  expect(claimsIn(authToken).pro?.id).toBe(id);
  const asIda = { headers: { Authorization: `Bearer ${authToken}` } };
  // A new profile begins with no favourites of its own, although it was created from the fields of
  // the main profile.
  expect((await client.get('v4/favourite/vods', asIda)).body.content).toEqual([]);
  expect((await create('Noor')).status).toBe(200);
  expect((await create('Too many')).status).toBe(409);

  // Changing the type to CHILD works here because the profile is a secondary one. For the main
  // profile the same change is answered with 403.
  const body = { avatar, type: 'CHILD', preferences: { autoAdvance: true }, displayName: 'Ida B.' };
  expect((await client.put(`v1/profile/${id}`, { body })).status).toBe(204);
  expect((await client.get(`v1/profile/${id}`)).body).toMatchObject({ ...body, profileId: id });

  expect((await client.delete(`v1/profile/${id}`)).status).toBe(204);
  expect((await client.get(`v1/profile/${id}`)).status).toBe(404);
  expect((await list()).items).toHaveLength(4);
});

// Each case replaces one field of a valid profile, so the 400 can only come from that field.
// Reading the profile again shows that nothing was saved before the validation failed.
test.each([
  ['an unknown type', { type: 'PET' }],
  ['a picture from elsewhere', { avatar: 'https://pictures.test/me.png' }],
  ['no name', { displayName: '' }],
  ['too long a name', { displayName: 'x'.repeat(65) }],
  ['a preference that nobody knows', { preferences: { colour: 'blue' } }],
])('a profile with %s is rejected and changes nothing', async (_, change) => {
  const { client, main } = await signInWithProfiles();
  const address = `v1/profile/${main.profileId}`;
  expect((await client.put(address, { body: { ...main, ...change } })).status).toBe(400);
  expect((await client.get(address)).body).toEqual(main);
});

test('the main profile cannot be deleted, and guests have no profiles', async () => {
  const { client, main } = await signInWithProfiles();
  expect((await client.delete(`v1/profile/${main.profileId}`)).status).toBe(403);
  await client.signInAsGuest();
  expect((await client.get('v1/profile')).status).toBe(403);
});

/** Returns all titles in a response, at any depth. */
const titlesIn = (value: unknown): Record<string, unknown>[] => {
  // Null needs its own check because typeof null is also "object".
  if (typeof value !== 'object' || value === null) return [];
  const inside = Object.values(value).flatMap(titlesIn);
  // An object counts as a title if it has the field accessLevel. The search goes on inside it, so
  // a title that contains another one yields both, the outer one first.
  return 'accessLevel' in value ? [value, ...inside] : inside;
};

const lists = [
  ...sectionNames.map((section) => `v4/content/${section}?bpp=50&rpp=100`),
  'v4/epg',
  'v4/customer/history/vod',
  'v4/favourite/vods',
  '/event/live?rpp=100',
  '/event/upcoming?rpp=100',
  '/popular',
];

test('children can neither see nor open titles from 12 years, and see nothing to buy', async () => {
  const { client, child, choose } = await signInWithProfiles();
  const titlesFound = async () => {
    const responses = await Promise.all(lists.map((path) => client.get(path)));
    // A failed request would contribute no titles, and the checks for forbidden titles would then
    // pass without having looked at anything.
    expect(responses.map(({ status }) => status)).toEqual(lists.map(() => 200));
    return responses.flatMap(({ body }) => titlesIn(body));
  };
  // This has to come before the child's token is set, because the test later needs a title that
  // only adults find.
  const forAdults = await titlesFound();
  client.signInWith((await choose(child.profileId)).body.authToken);
  const forChildren = await titlesFound();
  // The filters below expect empty results, which prove something only if enough titles were
  // found.
  expect(forChildren.length).toBeGreaterThan(50);
  expect(forChildren.filter(({ accessLevel }) => accessLevel === 'DENIED')).toEqual([]);
  // Titles without a rating pass, since Number(undefined) is NaN and no comparison with NaN is
  // true.
  expect(forChildren.filter(({ rating }) => Number(rating) >= 12)).toEqual([]);
  const names = forChildren.map(({ title }) => title);
  expect(names).toContain('Tumble');
  for (const channel of ['Corner', 'Velvet', 'KTX News']) expect(names).not.toContain(channel);

  const older = forAdults.find(({ rating }) => rating === '12');
  const places = [`/vod/${older?.id}`, `v3/stream/vod/${older?.id}`, '/event/9014'];
  const responses = await Promise.all(places.map((path) => client.get(path)));
  // The answer is 404 and not 403, so it doesn't tell a child that the title exists.
  expect(responses.map(({ status }) => status)).toEqual([404, 404, 404]);
});

test.each([
  ['Mila', 'robin@corvane.example'],
  ['Kofi', 'nadia@corvane.example'],
])('%s has a Home for children, which begins with the titles to continue', async (name, email) => {
  const { client, list, choose } = await signInWithProfiles(email);
  const { items } = await list();
  const child = items.find(({ displayName }: { displayName: string }) => displayName === name);
  client.signInWith((await choose(child.profileId)).body.authToken);
  const { section, heroes, buckets } = (await client.get('v4/content/home?bpp=50')).body;
  expect([section, heroes[0].title, buckets[0].type]).toEqual([
    'home',
    'Button and Moss',
    'VOD_RESUME',
  ]);
  // Every row needs at least three titles, so that a child's Home doesn't look empty after the
  // filtering.
  for (const { contentList } of buckets) expect(contentList.length).toBeGreaterThan(2);
});
