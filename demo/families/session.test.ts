import { jwtDecode } from 'jwt-decode';
import { expect, test } from 'vitest';
import { MINUTE, SECOND } from '../core/clock';
import { demoSignIn } from '../people/accounts';
import { demoForTest } from '../testing';

type Client = Awaited<ReturnType<typeof demoForTest>>;

const credentialsFor = ({ world }: Client) => {
  const { email, password } = demoSignIn(world.secrets);
  return { id: email, secret: password };
};

test("signing in with email address and password returns a session that is not a guest's", async () => {
  const client = await demoForTest();
  const { status, body } = await client.post('/login', { body: credentialsFor(client) });
  expect(status).toBe(200);
  expect(jwtDecode(body.refreshToken)).toMatchObject({ aud: 'ktx.corvane' });
  const claims = jwtDecode(body.authorisationToken);
  expect(claims).toMatchObject({ sub: expect.any(String), ap: { apt: 'ID' } });
  expect(claims).not.toHaveProperty('gue');
});

test('after five wrong passwords, signing in is blocked for a minute', async () => {
  const client = await demoForTest();
  const right = credentialsFor(client);
  const wrong = { ...right, secret: `${right.secret}x` };
  for (let tries = 0; tries < 5; tries++) {
    const { status, body } = await client.post('/login', { body: wrong });
    expect([status, body.messages]).toEqual([403, ['failedAuthentication']]);
  }
  expect((await client.post('/login', { body: right })).status).toBe(429);
  client.world.clock.forward(MINUTE);
  expect((await client.post('/login', { body: right })).status).toBe(200);
});

test.each([
  ['an address', { id: 'nobody@corvane.example' }, 204],
  ['no address', { id: 'nobody' }, 400],
])('a new password for %s', async (_, body, status) => {
  const client = await demoForTest();
  expect((await client.post('/reset-password/create', { body })).status).toBe(status);
});

async function deviceCodeOf(client: Client) {
  const body = { meta: { referrer: 'ANDROID_TV' } };
  return (await client.post('v3/token/alt/pin', { body })).body as { pin: string; anchor: string };
}

test('a television is notified when its code was entered, and signs in with it once', async () => {
  const client = await demoForTest();
  const { pinLogin } = client.world.secrets.subscribeKeys;
  const code = await deviceCodeOf(client);
  expect(code.pin).toMatch(/^\d{6}$/);
  expect((await client.post('/token/alt/pin', { body: code })).status).toBe(404);

  const channel = `ktx.corvane_prod_pinLogin-${code.anchor}`;
  const listen = (tt: string) =>
    client.get(`${client.address}/realtime/v2/subscribe/${pinLogin}/${channel}/0`, {
      query: { tt },
    });
  const start = await listen('0');
  const nextMessages = listen(start.body.t.t);

  const { body: phone } = await client.post('/login', { body: credentialsFor(client) });
  const entered = { pin: code.pin, refreshToken: phone.refreshToken };
  expect((await client.post('/token/alt/pin/redeem', { body: entered })).status).toBe(204);
  const [message] = (await nextMessages).body.m;
  expect(JSON.parse(message.d)).toEqual({ status: 'connected', redeemInMillis: 1500 });

  const { body: television } = await client.post('/token/alt/pin', { body: code });
  expect(jwtDecode(television.authorisationToken).sub).toBe(jwtDecode(phone.refreshToken).sub);
  expect((await client.post('/token/alt/pin', { body: code })).status).toBe(404);
});

test.each([
  ['expires after 270 seconds', 270 * SECOND, 404],
  ['is valid until then', 269 * SECOND, 204],
])('a device code %s', async (_, age, status) => {
  const client = await demoForTest();
  const { pin } = await deviceCodeOf(client);
  client.world.clock.forward(age);
  const { refreshToken } = (await client.post('/login', { body: credentialsFor(client) })).body;
  const { status: given } = await client.post('/token/alt/pin/redeem', {
    body: { pin, refreshToken },
  });
  expect(given).toBe(status);
});

test('guests cannot sign in a television', async () => {
  const client = await demoForTest();
  const { pin } = await deviceCodeOf(client);
  const { refreshToken } = await client.signInAsGuest();
  const body = { pin, refreshToken };
  expect((await client.post('/token/alt/pin/redeem', { body })).status).toBe(403);
});
