import { expect, onTestFinished, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import { MemoryStorageProvider } from '../storage';
import { TokenKeeper } from '../tokens';
import { errorMiddleware } from './client';
import { Http } from './Http';
import type { RequestOptions } from './steps';

const json = (status: number, body: unknown) =>
  new Response(JSON.stringify(body), {
    status,
    headers: { 'Content-Type': 'application/json; charset=utf-8' },
  });

const refreshToken = `e30.${btoa(JSON.stringify({ aud: ['ktx.corvane'] }))}.signature`;
/** The session token's claims are of no matter here. */
const old = 'e30.e30.old';

const nextViewer = { authorisationToken: 'next', refreshToken: 'their own' };

/** A client with an old session, and a service that only takes the new one. */
async function clientOf(
  refreshAnswer: () => Response | Promise<Response> = () =>
    json(200, { authorisationToken: 'new' }),
  refuse: () => Response | Promise<Response> = () =>
    json(401, { messages: ['The token has expired'] }),
) {
  const storage = MemoryStorageProvider();
  const stored = { apiKey: 'key', realm: 'ktx.corvane', authToken: old, refresh: refreshToken };
  for (const [key, value] of Object.entries(stored)) await storage.set(key, value);

  const sent: (Pick<RequestOptions, 'body' | 'timeout'> & {
    path: string;
    headers: Record<string, string>;
  })[] = [];
  const driver = async (path: string, { body, headers = {}, timeout }: RequestOptions) => {
    sent.push({ path, body, headers, timeout });
    if (path.endsWith('/token/refresh')) return refreshAnswer();
    return headers.Authorization === 'Bearer new' ? json(200, { path }) : refuse();
  };
  const tokens = new TokenKeeper(storage);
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
  const { http, storage, sent } = await clientOf();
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

test('writes that meet an expired session together refresh it once and keep their own bodies', async () => {
  const { http, storage, sent, refreshes } = await clientOf();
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

test('a request that fails late takes the session that another one renewed', async () => {
  const { http, storage, refreshes } = await clientOf();
  const late = http.get('/late');
  await storage.set('authToken', 'new');
  expect((await late)?.response.status).toBe(200);
  expect(refreshes()).toHaveLength(0);
});

test('who asks while a refresh runs does not use the old pair again, however slow the device', async () => {
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const { http, storage, refreshes } = await clientOf(async () => {
    await answered;
    return json(200, { authorisationToken: 'new' });
  });
  const expired = { headers: { Authorization: `Bearer ${old}` } };
  const first = http.refresh(expired);
  await vi.waitFor(() => expect(refreshes()).toHaveLength(1));

  // The device reads at once and tells later.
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

test('a failure carries the answer and what the service says', async () => {
  const { http } = await clientOf(() => json(403, {}));
  await expect(http.get('/content')).rejects.toMatchObject({
    response: { status: 401 },
    messages: ['The token has expired'],
  });
});

test('a request without a session is not repeated', async () => {
  const { http, sent } = await clientOf();
  await expect(http.post('/login', {}, { useAuth: false })).rejects.toBeDefined();
  expect(sent).toHaveLength(1);
});

test('what one user asks for is never sent as another, also when the session was renewed', async () => {
  const { http, storage, refreshes, sent } = await clientOf();
  await storage.set('authToken', `e30.${btoa(JSON.stringify({ sub: 'ada' }))}.e30`);
  // The service renews it as somebody else's.
  for (let attempt = 0; attempt < 2; attempt++) {
    expect(await http.post('/receipt', {}, { user: 'ada' })).toBeUndefined();
    expect([refreshes().length, sent.length]).toEqual([1, 2]);
  }
});

test('a request without an answer ends with nothing', async () => {
  const { http } = await clientOf();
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
])('%s treated as a missing answer', async (_, response, outcome) => {
  const http = new Http({ storageProvider: MemoryStorageProvider(), driver: async () => response });
  http.setMiddlewares({ errorMiddlewares: [http.refreshStep, errorMiddleware] });
  const result = await http.post('/receipt').catch((error) => error);
  if (outcome) expect(result).toMatchObject(outcome);
  else expect(result).toBeUndefined();
});

test('a web page with status 401 makes the client renew the session', async () => {
  const { http, refreshes } = await clientOf(undefined, () => page(401));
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
])('a refresh that is answered with %s %s the session', async (_, outcome, answer) => {
  const { http, storage, tokens } = await clientOf(() => answer.clone());
  const { session } = tokens;
  await expect(http.get('/content')).rejects.toMatchObject({ response: { status: 401 } });
  const isKept = outcome === 'keeps';
  expect(await storage.get('authToken')).toBe(isKept ? old : undefined);
  expect(await storage.get('refresh')).toBe(isKept ? refreshToken : undefined);
  expect(tokens.session === session).toBe(isKept);
});

test.each([
  ['no tokens', () => json(200, {})],
  ['nothing', () => json(200, null)],
  ['the page of a hotel', () => new Response('<html>Welcome</html>')],
])('a refresh that is answered with %s changes nothing', async (_, answer) => {
  const { http, storage, tokens } = await clientOf(answer);
  const { session, claims } = tokens;
  await expect(http.get('/content')).rejects.toMatchObject({ response: { status: 401 } });
  expect([await storage.get('authToken'), await storage.get('refresh')]).toEqual([
    old,
    refreshToken,
  ]);
  expect([tokens.session, tokens.claims]).toEqual([session, claims]);
});

test('a service in trouble is asked for a session ever more rarely, and nobody hangs on it', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let isWell = false;
  let isHanging = false;
  const { http, tokens, refreshes } = await clientOf(() => {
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
  // At most ten seconds later it is found to be well.
  isWell = true;
  await askOften(10);
  expect([refreshes().length, await ask()]).toEqual([asked + 1, 'done']);

  isWell = false;
  await tokens.begin({ authorisationToken: old, refreshToken });
  expect(await ask()).toBe('failed');
  isHanging = true;
  ask();
  await vi.advanceTimersByTimeAsync(0);
  expect(await ask()).toBe('failed');
});

test.each([
  ['has ended', [`Bearer ${old}`, `Bearer ${old}`, undefined]],
  ['was replaced by another one', [`Bearer ${old}`, undefined]],
])('what is for all is answered also when the session %s', async (change, expected) => {
  const { http, tokens, sent } = await clientOf(
    () => json(401, {}),
    async () => {
      if (change !== 'has ended') await tokens.begin(nextViewer);
      return json(401, {});
    },
  );
  await http.get('/label', { isForAll: true }).catch(() => {});
  expect(sent.map(({ headers }) => headers.Authorization)).toEqual(expected);
});

test.each([
  ['service', () => json(503, {})],
  ['network', () => Promise.reject(new TypeError('Failed to fetch'))],
])('one trouble of the %s does not keep a session from being renewed', async (_, trouble) => {
  const answers = [trouble, () => json(200, { authorisationToken: 'new' })];
  const { http } = await clientOf(() => answers.shift()?.() as Response);
  expect((await http.get('/content'))?.response.status).toBe(200);
});

function letGuestsIn(tokens: TokenKeeper) {
  const guest = { authorisationToken: 'new', refreshToken: 'of a guest' };
  tokens.door = async () => {
    await tokens.renew(guest);
    return guest;
  };
}

test('a new session does not wait for the renewal of the one before', async () => {
  const { http, tokens, refreshes } = await clientOf(() => new Promise(() => {}));
  http.get('/content');
  await vi.waitFor(() => expect(refreshes()).toHaveLength(1));
  await tokens.end();
  letGuestsIn(tokens);
  expect((await http.get('/content'))?.response.status).toBe(200);
});

test.each([
  ['renews', () => json(200, { authorisationToken: 'new', refreshToken })],
  ['refuses', () => json(401, {})],
])('an answer that %s a session which has ended meanwhile changes nothing', async (_, answer) => {
  let reply = (_answer: Response) => {};
  const { http, storage, tokens, sent, refreshes } = await clientOf(
    () =>
      new Promise((resolve) => {
        reply = resolve;
      }),
  );
  const favourite = http.put('/favourite/1').catch((error) => error.response.status);
  await vi.waitFor(() => expect(refreshes()).toHaveLength(1));
  await tokens.begin(nextViewer);
  reply(answer());
  // What the last viewer wanted is not done for the next one.
  expect(await favourite).toBe(401);
  expect(sent.filter(({ path }) => path.includes('favourite'))).toHaveLength(1);
  expect([await storage.get('authToken'), await storage.get('refresh')]).toEqual([
    'next',
    'their own',
  ]);
});

test.each([
  ['with the new token once its session was renewed', 'renew', ['Bearer new']],
  ['no more once the session of another viewer has begun', 'begin', []],
] as const)('a request that has waited is sent %s', async (_, change, expected) => {
  const { http, tokens, sent } = await clientOf();
  const { session } = tokens;
  // The tokens are still being stored when the request is made.
  tokens[change]({ authorisationToken: 'new' });
  await http.put('/favourite/1', {}, { session });
  expect(sent.map(({ headers }) => headers.Authorization)).toEqual(expected);
});

test('a request that is made while a session is being stored takes the token of that session', async () => {
  const { http, storage, tokens, sent } = await clientOf();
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

test('a renewal that ends after the profile was changed keeps the account renewable', async () => {
  const { http, storage, tokens } = await clientOf(async () => {
    await tokens.begin({ authorisationToken: 'of the child' });
    return json(200, { authorisationToken: 'new', refreshToken: 'next' });
  });
  await expect(http.get('/content')).rejects.toBeDefined();
  expect([await storage.get('authToken'), await storage.get('refresh')]).toEqual([
    'of the child',
    'next',
  ]);
});

test('new tokens are awaited for 10 s also while other requests end sooner', async () => {
  const { http, refreshes } = await clientOf();
  await http.get('/content');
  expect(refreshes()).toMatchObject([{ timeout: 10_000 }]);
});

test('where a session is missing, a request goes on with what comes through the door', async () => {
  const { http, storage, tokens } = await clientOf();
  await tokens.end();
  letGuestsIn(tokens);
  expect((await http.get('/content'))?.response.status).toBe(200);
  expect(await storage.get('refresh')).toBe('of a guest');
});

test.each(['androidtv', 'tizen'])('on %s, a request that hangs ends after a while', async (set) => {
  vi.resetModules();
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM: set }));
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort());
  vi.stubGlobal('fetch', async (_: string, { signal }: RequestInit) => signal?.throwIfAborted());
  const { $http } = await import('./client');
  // During the start, only the first request takes long.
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
