import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const listeners = vi.hoisted(() => ({ online: () => {}, key: () => {} }));
vi.mock('../connectivity', () => ({
  onConnectivityChange(listener: (isOnline: boolean) => void) {
    listeners.online = () => listener(true);
    return () => {};
  },
}));
vi.mock('../remote', () => ({
  onRemoteEvent(listener: (event: { eventKeyAction: number }) => void) {
    listeners.key = () => listener({ eventKeyAction: 0 });
    return () => {};
  },
}));

const { watchServer } = await import('./serverWatch');

const SECOND = 1000;

/** Whether the server responds with the status 200 rather than 503. */
let isUp = false;
/** Time until the server responds, in milliseconds. */
let latency = 0;
/** URLs that never get a response. */
let hangingUrls: string[] = [];
/** Times of all requests, in seconds. */
let requests: number[] = [];

const countRequests = (from: number, to: number) =>
  requests.filter((time) => time >= from && time < to).length;

const fetchStub = async (url: string, { method = 'GET', signal }: RequestInit = {}) => {
  requests.push(performance.now() / SECOND);
  await new Promise<void>((resolve, reject) => {
    signal?.addEventListener('abort', () => reject(signal.reason));
    if (!hangingUrls.includes(url)) setTimeout(resolve, latency);
  });
  // Like a server that doesn't allow other origins to read these responses.
  if (method !== 'GET') throw new TypeError('Failed to fetch');
  return new Response('', { status: isUp ? 200 : 503 });
};

function watch(alternatives: string[] = [], { reload = vi.fn(), giveUp = vi.fn() } = {}) {
  const server = watchServer({
    getAddresses: () => ({ uri: 'https://cdn.test/main.m3u8', alternatives }),
    onChange() {},
    reload,
    giveUp,
  });
  return { server, reload };
}

beforeEach(() => {
  isUp = false;
  latency = 0;
  hangingUrls = [];
  requests = [];
  vi.useFakeTimers({ now: 0 });
  // Fake timers don't replace this function.
  vi.spyOn(AbortSignal, 'timeout').mockImplementation((delay) => {
    const controller = new AbortController();
    setTimeout(() => controller.abort(), delay);
    return controller.signal;
  });
  vi.stubGlobal('fetch', fetchStub);
});
afterEach(() => void vi.useRealTimers());

test.each([
  ['without another source', []],
  ['with other sources', ['https://cdn.test/main.mpd', 'https://cdn.test/spare.m3u8']],
])('a server that fails gets fewer and fewer requests, %s', async (_, alternatives) => {
  const { server, reload } = watch(alternatives);
  server.start();
  await vi.advanceTimersByTimeAsync(180 * SECOND);
  expect(countRequests(0, 10)).toBeGreaterThan(4);
  expect(countRequests(12, 22)).toBeLessThan(8);
  expect(countRequests(120, 180)).toBeLessThan(9);
  expect(countRequests(120, 180)).toBeGreaterThan(3);

  isUp = true;
  await vi.advanceTimersByTimeAsync(12 * SECOND);
  expect(reload).toHaveBeenCalledOnce();
});

test.each([
  ['the viewer presses a key', () => listeners.key()],
  ['the device is online again', () => listeners.online()],
])('the video is loaded again at once when %s', async (_, act) => {
  const { server, reload } = watch();
  server.start();
  await vi.advanceTimersByTimeAsync(180 * SECOND);
  act();
  await vi.advanceTimersByTimeAsync(SECOND);
  // Hold the key: this must not cause a request for each event.
  const before = requests.length;
  for (let count = 0; count < 50; count++) {
    act();
    await vi.advanceTimersByTimeAsync(0.04 * SECOND);
  }
  expect(requests.length - before).toBeLessThan(4);
  isUp = true;
  act();
  await vi.advanceTimersByTimeAsync(SECOND);
  expect(reload).toHaveBeenCalledOnce();
});

test('a video that has failed is loaded again although its server takes seconds to answer', async () => {
  const { server, reload } = watch();
  server.noteFailure(Number.POSITIVE_INFINITY);
  await vi.advanceTimersByTimeAsync(30 * SECOND);
  isUp = true;
  latency = 4 * SECOND;
  await vi.advanceTimersByTimeAsync(20 * SECOND);
  expect(reload).toHaveBeenCalledOnce();
});

test('a video that has failed is loaded again although some of its data still arrives', async () => {
  isUp = true;
  latency = SECOND;
  const { server, reload } = watch();
  server.noteFailure(Number.POSITIVE_INFINITY);
  server.noteData();
  await vi.advanceTimersByTimeAsync(10 * SECOND);
  expect(reload).toHaveBeenCalledOnce();
});

test('a video is loaded again soon after its server has recovered, although another server hangs', async () => {
  const alternative = 'https://spare.test/main.m3u8';
  hangingUrls = [alternative];
  const { server, reload } = watch([alternative]);
  server.start();
  await vi.advanceTimersByTimeAsync(20 * SECOND);
  isUp = true;
  await vi.advanceTimersByTimeAsync(10 * SECOND);
  expect(reload).toHaveBeenCalledOnce();
  // The hanging server is no reason to load the video again while the current one answers.
  await vi.advanceTimersByTimeAsync(60 * SECOND);
  expect(reload).toHaveBeenCalledOnce();
});

test('a video whose engine stops sending requests is loaded again, although no check succeeds', async () => {
  const { server, reload } = watch();
  server.start();
  const { whenAvailable, noteFailedRequest } = server.requestLimiter;
  const sendRequest = () => whenAvailable().then(() => noteFailedRequest(503));
  const engine = setInterval(sendRequest, 5 * SECOND);
  await vi.advanceTimersByTimeAsync(60 * SECOND);
  expect(reload).not.toHaveBeenCalled();
  clearInterval(engine);
  await vi.advanceTimersByTimeAsync(40 * SECOND);
  expect(reload).toHaveBeenCalledOnce();
});

test.each([
  ['is given up after a few attempts', 3, 3],
  ['is loaded less and less often if there is no other stream', Number.POSITIVE_INFINITY, 80],
])(
  'a stream whose server answers, but that fails at the same segment each time, %s',
  async (_, limit, maxAttempts) => {
    isUp = true;
    let attempts = 0;
    const fail = () => {
      attempts += 1;
      server.noteData();
      server.noteFailure(limit);
    };
    const giveUp = vi.fn();
    const { server } = watch([], {
      reload: vi.fn(() => void setTimeout(fail, 100)),
      giveUp,
    });
    server.start();
    fail();
    await vi.advanceTimersByTimeAsync(300 * SECOND);
    expect(attempts).toBeGreaterThan(2);
    expect(attempts).toBeLessThanOrEqual(maxAttempts);
    expect(giveUp).toHaveBeenCalledTimes(Number.isFinite(limit) ? 1 : 0);
  },
);
