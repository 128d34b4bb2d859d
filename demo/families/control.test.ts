/*
 * Checks the endpoints under `/control`, with which tests change the behaviour of the demo and
 * read the requests it received. Most tests first send a control request and then observe its
 * effect on an ordinary request for the home page. The remaining ones check who can reach these
 * endpoints: the host name of a request matters, and they don't exist when the client is
 * configured for a real service.
 */
import { once } from 'node:events';
import { get, type IncomingMessage, type ServerResponse } from 'node:http';
import { expect, test, vi } from 'vitest';
import { demoForTest } from '../testing';

async function connect() {
  const client = await demoForTest();
  await client.signInAsGuest();
  // Returns a complete address, because the control endpoints are outside the `/api` path to which
  // the client's relative paths lead.
  const control = (path: string) => `${client.address}/control/${path}`;
  return { client, control };
}

test('a fault makes the next request to a path fail', async () => {
  const { client, control } = await connect();
  const fault = { path: '/api/v4/content/home', status: 503, times: 1 };
  expect((await client.post(control('faults'), { body: fault })).status).toBe(204);
  expect((await client.get('v4/content/home')).status).toBe(503);
  expect((await client.get('v4/content/home')).status).toBe(200);
});

// Each case is spread over a valid fault. `undefined` replaces the valid value, so that the field
// is missing from the request.
test.each([
  ['without a path', { path: undefined }],
  ['with an incomplete path', { path: 'api/v4/content/home' }],
  ['with a query', { path: '/api/v4/content/home?bpp=4' }],
  ['that changes nothing', { status: undefined }],
  ['with an unknown field', { time: 1 }],
  ['with an unknown method', { method: 'get' }],
  ['with an impossible status', { status: 50 }],
  ['for no request', { times: 0 }],
])('a fault %s is rejected, and hides no later one', async (_, changes) => {
  const { client, control } = await connect();
  const fault = { path: '/api/v4/content/home', status: 503 };
  const body = { ...fault, ...changes };
  expect((await client.post(control('faults'), { body })).status).toBe(400);
  // The rejected fault must not have been stored, so this request succeeds. The valid fault that
  // follows must then take effect.
  expect((await client.get('v4/content/home')).status).toBe(200);
  await client.post(control('faults'), { body: fault });
  expect((await client.get('v4/content/home')).status).toBe(503);
});

test.each(['store', 'licences'])('/control/%s rejects unknown fields', async (name) => {
  const { client, control } = await connect();
  // The name is misspelt on purpose. An empty body is valid, because the fields are optional, and
  // removes earlier changes.
  expect((await client.post(control(name), { body: { isPaidLatter: true } })).status).toBe(400);
  expect((await client.post(control(name), { body: {} })).status).toBe(204);
});

test('a fault for all paths can be removed', async () => {
  const { client, control } = await connect();
  // A dropped connection has no status, so the client's promise rejects. The DELETE request below
  // must get through although the fault covers all paths.
  await client.post(control('faults'), { body: { path: '/*', drop: true } });
  await expect(client.get('v4/content/home')).rejects.toThrow();
  await client.delete(control('faults'));
  expect((await client.get('v4/content/home')).status).toBe(200);
});

test('all sessions can be made to expire', async () => {
  const { client, control } = await connect();
  await client.post(control('expire-sessions'));
  expect((await client.get('v4/content/home')).status).toBe(401);
});

test.each(['/api/v4/content/home', '/api/v4/*'])('the requests to %s can be read', async (path) => {
  const { client, control } = await connect();
  await client.get('v4/content/home', { query: { bpp: '4' } });
  const { body } = await client.get(control('requests'), { query: { path } });
  // Matching an array also checks its length: neither the sign-in nor the request to `/control`
  // may appear for these paths.
  expect(body).toMatchObject([{ method: 'GET', query: { bpp: '4' }, status: 200 }]);
});

test('the requests contain no valid tokens', async () => {
  const client = await demoForTest();
  const { authorisationToken, refreshToken } = await client.signInAsGuest();
  await client.get('v4/content/home');
  await client.post('/token/refresh', { body: { refreshToken } });
  const { body } = await client.get(`${client.address}/control/requests`);
  // Replaces what follows the last dot: `aaa.bbb.ccc` becomes `aaa.bbb.****`.
  const withoutSignature = (token: string) => token.replace(/[^.]+$/, '****');
  // The empty object accepts the first request, the sign-in, whose details don't matter here.
  expect(body).toMatchObject([
    {},
    { headers: { authorization: `Bearer ${withoutSignature(authorisationToken)}` } },
    { body: { refreshToken: withoutSignature(refreshToken) } },
  ]);
});

test('pages of other origins cannot read the requests', async () => {
  const { client, control } = await connect();
  const { response } = await client.get(control('requests'));
  // Without this header, browsers don't let scripts of other origins read the response.
  expect(response.headers.has('access-control-allow-origin')).toBe(false);
});

// Loopback addresses and names that end in `.localhost` are accepted with or without a port. Names
// that merely begin or end with similar text are not.
test.each([
  ['localhost', 200],
  ['tv.localhost:8084', 200],
  ['127.0.0.1:8084', 200],
  ['[::1]', 200],
  ['[::1]:8084', 200],
  ['tv.example', 403],
  ['tv.example:8084', 403],
  ['localhost.example', 403],
  ['127.0.0.1.example', 403],
  ['notlocalhost', 403],
])('the control endpoints respond to requests for %s with %i', async (host, status) => {
  const { address } = await demoForTest();
  // Connects to the demo's real address but sends another host name, so the outcome depends on the
  // header alone.
  const request = get(`${address}/control/requests`, { headers: { host } });
  const [response] = await once(request, 'response');
  // Discards the body, since an unread response would keep its connection occupied.
  response.resume();
  expect(response.statusCode).toBe(status);
});

test('a client of a real service has no control endpoints', async () => {
  // The variable has to be set and the module cache cleared before the import, or the service
  // would come from modules that were loaded with the previous environment.
  vi.stubEnv('API_ROOT', 'https://tv.example/api');
  vi.resetModules();
  const { DemoService } = await import('../service');
  const request = { url: '/control/requests', headers: {} } as IncomingMessage;
  // `false` means that the request wasn't handled. The response is an empty object, so an attempt
  // to write to it would throw.
  expect(await new DemoService().handle(request, {} as ServerResponse)).toBe(false);
});
