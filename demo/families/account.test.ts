/*
 * Runs the account routes as a client would, from preferences and parental control to deletion.
 * Each test creates its own client and signs in first, because the routes find the account through
 * the session token. Most tests change something with one request and read it back with another,
 * so they check what was stored and not only the response.
 */
import { jwtDecode } from 'jwt-decode';
import { expect, test } from 'vitest';
import { demoForTest } from '../testing';

/**
 * Looks only at whether the claim is there, because `par` is either true or left out. The token is
 * decoded without a check of its signature.
 */
const hasParentalControl = (token: string) => 'par' in jwtDecode<Record<string, unknown>>(token);

test('preferences can be changed one by one, and the profile has the new language', async () => {
  const client = await demoForTest();
  await client.signIn();
  const before = (await client.get('/user/preferences')).body;
  const changes = { language: 'de-DE', subTitleLanguage: 'false' };
  expect((await client.put('/user/preferences', { body: changes })).status).toBe(200);
  // The response must still contain the preferences that weren't sent, so a change may not replace
  // the whole set.
  expect((await client.get('/user/preferences')).body).toEqual({ ...before, ...changes });
  expect((await client.get('/user/profile')).body).toMatchObject({
    id: 'robin@corvane.example',
    name: { firstName: expect.any(String) },
    preferredLocale: 'de_DE',
  });
});

test.each([
  ['of the wrong type', { subTitles: 'false' }],
  ['that does not exist', { colour: 'blue' }],
])('a preference %s is rejected and changes nothing', async (_, body) => {
  const client = await demoForTest();
  await client.signIn();
  const before = (await client.get('/user/preferences')).body;
  expect((await client.put('/user/preferences', { body })).status).toBe(400);
  // Reading the preferences again shows that the rejected request stored nothing.
  expect((await client.get('/user/preferences')).body).toEqual(before);
});

test('a guest has preferences but no profile', async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  expect((await client.get('/user/preferences')).status).toBe(200);
  // The profile route needs an account, which a guest doesn't have, while preferences are also
  // kept for guests.
  expect((await client.get('/user/profile')).status).toBe(403);
});

test('the session token has parental control until it is turned off with the PIN', async () => {
  const client = await demoForTest();
  const tokens = await client.signIn();
  const control = (status: string, pin: string) =>
    client.post('v1/parental-control', { body: { pin, status, tokens } });

  const restricted = await control('RESTRICTED', '2468');
  expect(hasParentalControl(restricted.body.authToken)).toBe(true);
  const { refreshToken } = tokens;
  // This refresh token was issued before the request above, so the renewed session must get the
  // setting from somewhere other than the old claims.
  const renewed = await client.post('/token/refresh', { body: { refreshToken } });
  expect(hasParentalControl(renewed.body.authorisationToken)).toBe(true);

  // This PIN has four digits, so it passes the format check (400) and fails only in the comparison
  // with the saved one (403). The account stays restricted.
  expect((await control('NON_RESTRICTED', '1357')).status).toBe(403);
  const free = await control('NON_RESTRICTED', '2468');
  expect(hasParentalControl(free.body.authToken)).toBe(false);
});

test('preferences and profile are the same data in two formats', async () => {
  const client = await demoForTest();
  const { authorisationToken } = await client.signIn();
  const before = (await client.get('/user/preferences')).body;
  // Requests the list on every call, so that the later call sees the changed preferences.
  const theo = async () =>
    (await client.get('v1/profile')).body.items.find(
      ({ displayName }: { displayName: string }) => displayName === 'Theo',
    );
  const { profileId } = await theo();
  const body = { 'profile-id': profileId };
  const { authToken } = (await client.post(`v1/profile/${profileId}`, { body })).body;

  // From here on the client sends the token of the selected profile, so the same addresses read
  // and change Theo's preferences.
  client.signInWith(authToken);
  expect((await client.get('/user/preferences')).body).toMatchObject({
    language: 'de-DE',
    subTitleLanguage: 'en-US',
  });
  const changes = { language: 'fr-FR', subTitleLanguage: 'false', hideSpoilers: true };
  await client.put('/user/preferences', { body: changes });
  expect((await client.get('/user/preferences')).body).toMatchObject(changes);
  // The profile writes the locale with an underscore and turned-off subtitles as a boolean, where
  // the preferences have `fr-FR` and the text `false`.
  expect((await theo()).preferences).toMatchObject({ language: 'fr_FR', subTitleLanguage: false });
  client.signInWith(authorisationToken);
  // Back in the first profile, the languages are unchanged but `hideSpoilers` is on: languages
  // belong to one profile, while this setting is shared.
  expect((await client.get('/user/preferences')).body).toEqual({ ...before, hideSpoilers: true });
});

test('a deleted account cannot be used any more', async () => {
  const client = await demoForTest();
  const { refreshToken } = await client.signIn();
  expect((await client.delete('v4/user')).status).toBe(204);
  expect((await client.get('/user/preferences')).status).toBe(401);
  expect((await client.post('/token/refresh', { body: { refreshToken } })).status).toBe(401);
  // `signIn` throws if it fails instead of returning a response, so the status is looked for in
  // the error message.
  await expect(client.signIn()).rejects.toThrow('403');
});
