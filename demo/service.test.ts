/*
 * Runs the demo service behind a real port and checks its handling of credentials, injected faults
 * and broken connections. Each test starts with its own client and signs in as a guest, because
 * the home page needs a session. The tests reach into the client's world to move the clock, add
 * faults and read the request log.
 */
import { connect } from 'node:net';
import { expect, test } from 'vitest';
import { MINUTE } from './core/clock';
import { demoForTest } from './testing';

// An empty header counts as missing. The app's headers are checked before the token, so their
// errors are 400 or 403 and not 401.
test.each([
  ['without an API key', { 'x-api-key': '' }, 400],
  ['with a foreign API key', { 'x-api-key': '00000000-0000-0000-0000-000000000000' }, 403],
  ['without a realm', { Realm: '' }, 400],
  ['without a session', { Authorization: '' }, 401],
  ['with an invalid token', { Authorization: 'Bearer a.b.c' }, 401],
])('a request %s is rejected', async (_, headers, status) => {
  const client = await demoForTest();
  await client.signInAsGuest();
  // Proves that the request works with the default headers, so that the changed header alone
  // explains the rejection below.
  expect((await client.get('v4/content/home')).status).toBe(200);

  const { status: given, body } = await client.get('v4/content/home', { headers });
  expect(given).toBe(status);
  expect(body.messages).toHaveLength(1);
});

test('session tokens expire, and a refresh token works once', async () => {
  const client = await demoForTest();
  const { refreshToken } = await client.signInAsGuest();
  // Moves only the service's clock, so the token expires without real waiting.
  client.world.clock.forward(11 * MINUTE);
  expect((await client.get('v4/content/home')).status).toBe(401);

  const renewed = await client.post('/token/refresh', { body: { refreshToken } });
  client.signInWith(renewed.body.authorisationToken);
  expect((await client.get('v4/content/home')).status).toBe(200);
  expect((await client.post('/token/refresh', { body: { refreshToken } })).status).toBe(401);
});

test('tests can delay, reject and drop requests, and read them', async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const path = '/api/v4/content/home';
  const { faults, log } = client.world;

  // With `times: 1`, a fault is used up by one request and can't affect the next step.
  faults.add({ path, status: 503, times: 1 });
  expect((await client.get('v4/content/home')).status).toBe(503);

  faults.add({ path: '/api/*', drop: true, times: 1 });
  await expect(client.get('v4/content/home')).rejects.toThrow();

  faults.add({ path, delay: 100, times: 1 });
  const start = performance.now();
  expect((await client.get('v4/content/home', { query: { bpp: '4' } })).status).toBe(200);
  expect(performance.now() - start).toBeGreaterThan(95);

  // Requests are logged before their fault applies, and the status is filled in with the response.
  // The dropped request therefore stays in the log without a status.
  expect(log.requestsTo(path).map(({ status }) => status)).toEqual([503, undefined, 200]);
  expect(log.requestsTo(path).at(-1)?.query).toEqual({ bpp: '4' });
});

// These requests are written to a raw socket, because an HTTP client would refuse to send them.
// The last one announces 9 bytes but sends 1, so the service is still reading the body when the
// connection closes.
test.each([
  ['an invalid URL', 'GET // HTTP/1.1\r\nHost: localhost\r\n\r\n'],
  ['an invalid host', 'GET /api HTTP/1.1\r\nHost: a b\r\n\r\n'],
  [
    'an incomplete body',
    'POST /api/v2/login HTTP/1.1\r\nHost: localhost\r\nContent-Length: 9\r\n\r\n{',
  ],
])('the service survives %s from a client that closes the connection', async (_, request) => {
  const client = await demoForTest();
  const socket = connect(Number(new URL(client.address).port), 'localhost');
  await new Promise((resolve) => socket.write(request, resolve));
  setTimeout(() => socket.destroy(), 50);
  await new Promise((resolve) => socket.once('close', resolve));
  // A normal session afterwards shows that the service still answers other clients.
  await client.signInAsGuest();
  expect((await client.get('v4/content/home')).status).toBe(200);
});
