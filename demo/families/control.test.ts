import { expect, test } from 'vitest';
import { demoForTest } from '../testing';

async function connect() {
  const client = await demoForTest();
  await client.signInAsGuest();
  const control = (path: string) => `${client.address}/control/${path}`;
  return { client, control };
}

test('a fault makes the next request to a path fail', async () => {
  const { client, control } = await connect();
  const fault = { path: '/api/v4/content/home', status: 503, times: 1 };
  expect((await client.post(control('faults'), { body: fault })).status).toBe(204);
  expect((await client.get('v4/content/home')).status).toBe(503);
  expect((await client.get('v4/content/home')).status).toBe(200);
  expect((await client.post(control('faults'), { body: { status: 503 } })).status).toBe(400);
});

test('all sessions can be made to expire', async () => {
  const { client, control } = await connect();
  await client.post(control('expire-sessions'));
  expect((await client.get('v4/content/home')).status).toBe(401);
});

test('the requests can be read, but not by pages of other origins', async () => {
  const { client, control } = await connect();
  await client.get('v4/content/home', { query: { bpp: '4' } });
  const { body, response } = await client.get(control('requests?path=/api/v4/content/home'));
  expect(body).toMatchObject([{ method: 'GET', query: { bpp: '4' }, status: 200 }]);
  expect(response.headers.has('access-control-allow-origin')).toBe(false);
});
