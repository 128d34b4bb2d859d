import { expect, onTestFinished, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import { MemoryStorageProvider, type TokenClaims } from '../storage';
import { TokenManager } from '../tokens';
import { errorMiddleware } from './client';
import { Http } from './Http';
import type { RequestOptions } from './steps';

const json = (status: number, body: unknown) =>
  new Response(JSON.stringify(body), {
    status,
    headers: { 'Content-Type': 'application/json; charset=utf-8' },
  });

const createToken = (claims: TokenClaims) => `e30.${btoa(JSON.stringify(claims))}.signature`;

const refreshToken = createToken({ aud: ['ktx.corvane'] });
/** A token without claims, which the service of these tests rejects as expired. */
const expiredToken = 'e30.e30.old';

const nextViewer = { authorisationToken: 'next', refreshToken: 'their own' };

/** Returns a client with an expired session, and a service that accepts only the token "new". */
async function createClient(
  refreshAnswer: () => Response | Promise<Response> = () =>
    json(200, { authorisationToken: 'new' }),
  reject: () => Response | Promise<Response> = () =>
    json(401, { messages: ['The token has expired'] }),
) {
  const storage = MemoryStorageProvider();
  const stored = {
    apiKey: 'key',
    realm: 'ktx.corvane',
    authToken: expiredToken,
    refresh: refreshToken,
  };
  for (const [key, value] of Object.entries(stored)) await storage.set(key, value);

  const sent: (Pick<RequestOptions, 'body' | 'timeout'> & {
    path: string;
    headers: Record<string, string>;
  })[] = [];
  const driver = async (path: string, { body, headers = {}, timeout }: RequestOptions) => {
    sent.push({ path, body, headers, timeout });
    if (path.endsWith('/token/refresh')) return refreshAnswer();
    return headers.Authorization === 'Bearer new' ? json(200, { path }) : reject();
  };
  const tokens = new TokenManager(storage);
  await tokens.read();
  const http = new Http({
    baseUrl: 'https://api.test/api/v2',
    appVersion: '2.7.0 (1fd7575)',
    storageProvider: storage,
    tokens,
    driver,
  });
  http.setMiddlewares({ errorMiddlewares: [http.refreshStep, errorMiddleware] });
  return {
    http,
    storage,
    tokens,
    sent,
    refreshes: () => sent.filter(({ path }) => /refresh$/.test(path)),
  };
}

test('a request carries the headers of the client, its query and its JSON body', async () => {
  const { http, storage, sent } = await createClient();
  await storage.set('authToken', 'new');
  const queryParams = { bpp: 4, tag: ['a b', 'c'], none: undefined };
  await http.post('/texts', { body: ['title'] }, { queryParams });
  expect(sent).toEqual([
    {
      path: 'https://api.test/api/v2/texts?bpp=4&tag=a+b&tag=c',
      body: '{"body":["title"]}',
      headers: {
        'Content-Type': 'application/json',
        'x-api-key': 'key',
        Realm: 'ktx.corvane',
        'x-app-var': '2.7.0 (1fd7575)',
        app: 'velmora',
        Authorization: 'Bearer new',
      },
    },
  ]);
});

test('simultaneous requests with an expired session refresh it once and keep their own bodies', async () => {
  const { http, storage, sent, refreshes } = await createClient();
  const answers = await Promise.all([
    http.put('/user/preferences', { language: 'de' }, { queryParams: { a: '1' } }),
    http.put('/user/preferences', { language: 'fr' }),
  ]);
  expect(answers.map((answer) => answer?.response.status)).toEqual([200, 200]);
  expect(refreshes()).toHaveLength(1);
  expect(refreshes()[0]?.body).toBe(JSON.stringify({ refreshToken }));
  expect(sent.slice(-2).map(({ body }) => body)).toEqual([
    '{"language":"de"}',
    '{"language":"fr"}',
  ]);
  expect(await storage.get('authToken')).toBe('new');
  expect(await storage.get('refresh')).toBe(refreshToken);
});

test('a request that fails late uses the session that another request has renewed', async () => {
  const { http, storage, refreshes } = await createClient();
  const late = http.get('/late');
  await storage.set('authToken', 'new');
  expect((await late)?.response.status).toBe(200);
  expect(refreshes()).toHaveLength(0);
});

test('a call during a token refresh does not use the old tokens again, even on a slow device', async () => {
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const { http, storage, refreshes } = await createClient(async () => {
    await answered;
    return json(200, { authorisationToken: 'new' });
  });
  const expired = { headers: { Authorization: `Bearer ${expiredToken}` } };
  const first = http.refresh(expired);
  await vi.waitFor(() => expect(refreshes()).toHaveLength(1));

  // Simulate a slow device: the client starts to read the old tokens before the refresh ends, but gets
  // them only after the refresh.
  const read = storage.get;
  storage.get = async (key) => {
    const value = await read(key);
    await first;
    return value;
  };
  const late = http.refresh(expired);
  answer();
  await late;
  expect(refreshes()).toHaveLength(1);
});

test('an error contains the response and the messages of the service', async () => {
  const { http } = await createClient(() => json(403, {}));
  await expect(http.get('/content')).rejects.toMatchObject({
    response: { status: 401 },
    messages: ['The token has expired'],
  });
});

test('a request without a session is not repeated', async () => {
  const { http, sent } = await createClient();
  await expect(http.post('/login', {}, { useAuth: false })).rejects.toMatchObject({
    response: { status: 401 },
  });
  expect(sent).toHaveLength(1);
});

test('a request of one user is never sent as another, even after the session was renewed', async () => {
  const { http, storage, refreshes, sent } = await createClient();
  await storage.set('authToken', `e30.${btoa(JSON.stringify({ sub: 'ada' }))}.e30`);
  // The first attempt refreshes the token, and gets the token of another user. Neither attempt may send
  // the request with that token.
  for (let attempt = 0; attempt < 2; attempt++) {
    expect(await http.post('/receipt', {}, { user: 'ada' })).toBeUndefined();
    expect([refreshes().length, sent.length]).toEqual([1, 2]);
  }
});

test('a request without a response resolves to undefined', async () => {
  const { http } = await createClient();
  const middlewares = [() => () => Promise.reject(new TypeError('Failed to fetch'))];
  expect(await http.get('/content', { middlewares })).toBeUndefined();
});

const page = (status: number, html = '<html>Welcome to our hotel</html>') =>
  new Response(html, { status, headers: { 'Content-Type': 'text/html; charset=utf-8' } });

test.each([
  ['a web page with status 200 is', page(200), undefined],
  ['a web page with status 403 is', page(403), undefined],
  ['an empty HTML response is not', page(200, ''), { parsedData: '' }],
  ['an empty JSON response is not', new Response('', json(200, '')), { parsedData: '' }],
  ['an empty HTML response with status 403 is not', page(403, ''), { response: { status: 403 } }],
])('%s treated as a missing response', async (_, response, outcome) => {
  const http = new Http({ storageProvider: MemoryStorageProvider(), driver: async () => response });
  http.setMiddlewares({ errorMiddlewares: [http.refreshStep, errorMiddleware] });
  const result = await http.post('/receipt').catch((error) => error);
  if (outcome) expect(result).toMatchObject(outcome);
  else expect(result).toBeUndefined();
});

test('a web page with status 401 makes the client renew the session', async () => {
  const { http, refreshes } = await createClient(undefined, () => page(401));
  expect((await http.get('/content'))?.response.status).toBe(200);
  expect(refreshes()).toHaveLength(1);
});

test.each([
  ['status 429', 'keeps', json(429, {})],
  ['status 500', 'keeps', json(500, {})],
  ['status 503', 'keeps', json(503, {})],
  ['a web page with status 401', 'keeps', page(401)],
  ['a web page with status 403', 'keeps', page(403)],
  ['status 400', 'ends', json(400, {})],
  ['status 401', 'ends', json(401, {})],
  ['status 403', 'ends', json(403, {})],
])('a token refresh with the response %s %s the session', async (_, outcome, answer) => {
  const { http, storage, tokens } = await createClient(() => answer.clone());
  const { session } = tokens;
  // This request accepts error pages. The token refresh that it causes must not.
  const request = http.get('/content', { acceptsErrorPages: true });
  await expect(request).rejects.toMatchObject({ response: { status: 401 } });
  const isKept = outcome === 'keeps';
  expect(await storage.get('authToken')).toBe(isKept ? expiredToken : undefined);
  expect(await storage.get('refresh')).toBe(isKept ? refreshToken : undefined);
  expect(tokens.session === session).toBe(isKept);
});

test.each([
  ['an object without tokens', () => json(200, {})],
  ['null', () => json(200, null)],
  ['a web page', () => new Response('<html>Welcome</html>')],
])('a token refresh with the response %s changes nothing', async (_, answer) => {
  const { http, storage, tokens } = await createClient(answer);
  const { session, claims } = tokens;
  await expect(http.get('/content')).rejects.toMatchObject({ response: { status: 401 } });
  expect([await storage.get('authToken'), await storage.get('refresh')]).toEqual([
    expiredToken,
    refreshToken,
  ]);
  expect([tokens.session, tokens.claims]).toEqual([session, claims]);
});

test.each<[string, TokenClaims, TokenClaims, boolean]>([
  ['another account', { sub: 'robin' }, { sub: 'nadia' }, false],
  ['a guest', { sub: 'robin' }, { sub: 'somebody', gue: true }, false],
  ['the same account', { sub: 'robin' }, { sub: 'robin' }, true],
  ['an account that the old token does not name', {}, { sub: 'robin' }, true],
])(
  'the session continues after a token refresh only with tokens of its account: %s',
  async (_, stored, renewed, isContinued) => {
    const authorisationToken = createToken(renewed);
    const { http, storage, tokens } = await createClient(() =>
      json(200, { authorisationToken, refreshToken: 'next' }),
    );
    await storage.set('authToken', createToken(stored));
    await tokens.read();
    await http.get('/content').catch(() => {});
    expect([await storage.get('authToken'), await storage.get('refresh'), tokens.claims]).toEqual(
      isContinued ? [authorisationToken, 'next', renewed] : [undefined, undefined, undefined],
    );
  },
);

test('after failed token refreshes, the client retries ever more rarely, and no other request waits', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let isWell = false;
  let isHanging = false;
  const { http, storage, tokens, refreshes } = await createClient(() => {
    if (isHanging) return new Promise(() => {});
    return isWell ? json(200, { authorisationToken: 'new' }) : json(503, {});
  });
  const ask = () =>
    http.get('/content').then(
      () => 'done',
      () => 'failed',
    );
  const askOften = async (seconds: number) => {
    for (let time = 0; time < seconds * 10; time++) {
      await Promise.all([ask(), ask(), ask()]);
      await vi.advanceTimersByTimeAsync(100);
    }
  };
  await askOften(1);
  expect(refreshes().length).toBeLessThanOrEqual(3);
  await askOften(60);
  const asked = refreshes().length;
  expect(asked).toBeLessThan(12);
  // Let the service work again: the client has to notice this after at most ten seconds.
  isWell = true;
  await askOften(10);
  expect([refreshes().length, await ask()]).toEqual([asked + 1, 'done']);
  // Let the token expire again. The last refresh has succeeded, so simultaneous requests must now wait
  // for the same refresh instead of failing.
  await storage.set('authToken', expiredToken);
  expect(await Promise.all([ask(), ask()])).toEqual(['done', 'done']);
  expect(refreshes()).toHaveLength(asked + 2);

  isWell = false;
  await tokens.begin({ authorisationToken: expiredToken, refreshToken });
  expect(await ask()).toBe('failed');
  isHanging = true;
  ask();
  await vi.advanceTimersByTimeAsync(0);
  expect(await ask()).toBe('failed');
});

test.each([
  ['has ended', [`Bearer ${expiredToken}`, `Bearer ${expiredToken}`, undefined]],
  ['was replaced by another one', [`Bearer ${expiredToken}`, undefined]],
])(
  'a request that works without a session is repeated if the session %s',
  async (change, expected) => {
    const { http, tokens, sent } = await createClient(
      () => json(401, {}),
      async () => {
        if (change !== 'has ended') await tokens.begin(nextViewer);
        return json(401, {});
      },
    );
    await http.get('/label', { worksWithoutSession: true }).catch(() => {});
    expect(sent.map(({ headers }) => headers.Authorization)).toEqual(expected);
  },
);

test.each([
  ['service', () => json(503, {})],
  ['network', () => Promise.reject(new TypeError('Failed to fetch'))],
])('a single error of the %s does not prevent the token refresh', async (_, trouble) => {
  const answers = [trouble, () => json(200, { authorisationToken: 'new' })];
  const { http } = await createClient(() => answers.shift()?.() as Response);
  expect((await http.get('/content'))?.response.status).toBe(200);
});

function allowGuests(tokens: TokenManager) {
  const guest = { authorisationToken: 'new', refreshToken: 'of a guest' };
  tokens.recoverSession = async () => {
    await tokens.renew(guest);
    return guest;
  };
}

test('a new session does not wait for the token refresh of the previous one', async () => {
  const { http, tokens, refreshes } = await createClient(() => new Promise(() => {}));
  http.get('/content');
  await vi.waitFor(() => expect(refreshes()).toHaveLength(1));
  await tokens.end();
  allowGuests(tokens);
  expect((await http.get('/content'))?.response.status).toBe(200);
});

test.each([
  ['succeeds', () => json(200, { authorisationToken: 'new', refreshToken })],
  ['is rejected', () => json(401, {})],
])('a token refresh that %s after the session has ended changes nothing', async (_, answer) => {
  let reply = (_answer: Response) => {};
  const { http, storage, tokens, sent, refreshes } = await createClient(
    () =>
      new Promise((resolve) => {
        reply = resolve;
      }),
  );
  const favourite = http.put('/favourite/1').catch((error) => error.response.status);
  await vi.waitFor(() => expect(refreshes()).toHaveLength(1));
  await tokens.begin(nextViewer);
  reply(answer());
  // Expect an error: the request of the previous viewer must not be sent for the next one.
  expect(await favourite).toBe(401);
  expect(sent.filter(({ path }) => path.includes('favourite'))).toHaveLength(1);
  expect([await storage.get('authToken'), await storage.get('refresh')]).toEqual([
    'next',
    'their own',
  ]);
});

test.each([
  ['is sent with the new token if its session was renewed', 'renew', ['Bearer new']],
  ['is not sent if the session of another viewer has begun', 'begin', []],
] as const)('a delayed request %s', async (_, change, expected) => {
  const { http, tokens, sent } = await createClient();
  const { session } = tokens;
  // Don't wait until the tokens are stored: the request has to use the right token even if it is made
  // earlier.
  tokens[change]({ authorisationToken: 'new' });
  await http.put('/favourite/1', {}, { session });
  expect(sent.map(({ headers }) => headers.Authorization)).toEqual(expected);
});

test('a request that is made while a new session is being stored uses the token of that session', async () => {
  const { http, storage, tokens, sent } = await createClient();
  const { set } = storage;
  let answer: Promise<unknown> | undefined;
  storage.set = async (key, value) => {
    answer = http.get('/content');
    await new Promise((resolve) => setTimeout(resolve));
    return set(key, value);
  };
  await tokens.begin({ authorisationToken: 'new' });
  await answer;
  expect(sent.map(({ headers }) => headers.Authorization)).toEqual(['Bearer new']);
});

test('a token refresh that ends after a change of the profile still stores the new refresh token', async () => {
  const { http, storage, tokens } = await createClient(async () => {
    await tokens.begin({ authorisationToken: 'of the child' });
    return json(200, { authorisationToken: 'new', refreshToken: 'next' });
  });
  await expect(http.get('/content')).rejects.toMatchObject({ response: { status: 401 } });
  expect([await storage.get('authToken'), await storage.get('refresh')]).toEqual([
    'of the child',
    'next',
  ]);
});

test('the token refresh has a timeout of 10 s, even if other requests have a shorter one', async () => {
  const { http, refreshes } = await createClient();
  await http.get('/content');
  expect(refreshes()).toMatchObject([{ timeout: 10_000 }]);
});

test('a request without a session continues with the session of a guest', async () => {
  const { http, storage, tokens } = await createClient();
  await tokens.end();
  allowGuests(tokens);
  expect((await http.get('/content'))?.response.status).toBe(200);
  expect(await storage.get('refresh')).toBe('of a guest');
});

test.each(['androidtv', 'tizen'])('on %s, a request without a response times out', async (set) => {
  vi.resetModules();
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM: set }));
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort());
  vi.stubGlobal('fetch', async (_: string, { signal }: RequestInit) => signal?.throwIfAborted());
  const { $http } = await import('./client');
  // While the client starts, requests time out after eight seconds. After the first timeout, they have
  // only one second.
  const now = vi.spyOn(performance, 'now').mockReturnValue(0);
  for (const [time, timeout] of [
    [0, 8000],
    [8000, 1000],
    [15_000, 10_000],
  ] as const) {
    now.mockReturnValue(time);
    expect(await $http.get('/content')).toBeUndefined();
    expect(AbortSignal.timeout).toHaveBeenLastCalledWith(timeout);
  }
  expect(await $http.post('/payment', {}, { timeout: 30_000 })).toBeUndefined();
  expect(AbortSignal.timeout).toHaveBeenLastCalledWith(30_000);
});
