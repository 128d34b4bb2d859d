import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { DEFAULT_CONFIG } from '../../config/defaultConfig';
import { detectContentType } from './contentType';

const HLS = 'application/x-mpegURL';
const { defaultContentType: UNKNOWN, enableContentTypeDetection } = DEFAULT_CONFIG;

/** What the server says to each kind of request; nothing stands for a refusal. */
function serve(answers: { HEAD?: string; GET?: string } = {}) {
  const fetch = vi.fn(async (_url: string, { method }: { method: 'HEAD' | 'GET' }) => {
    const type = answers[method];
    return new Response(null, type ? { headers: { 'Content-Type': type } } : { status: 405 });
  });
  vi.stubGlobal('fetch', fetch);
  return fetch;
}

beforeEach(() => vi.stubGlobal('location', { href: 'https://tv.test/watch' }));

test.each([
  ['https://cdn.test/film.m3u8', HLS],
  ['/live/main.MPD?token=a.b/c.mp4#t=3', 'application/dash+xml'],
  ['https://cdn.test/film.ism/Manifest', 'application/vnd.ms-sstr+xml'],
])('%s tells itself what it is', async (url, contentType) => {
  const fetch = serve();
  expect(await detectContentType(url, DEFAULT_CONFIG)).toBe(contentType);
  expect(fetch).not.toHaveBeenCalled();
});

test.each([
  ['the head of the answer tells it', { HEAD: HLS }, HLS, 1],
  ['a server that answers whole requests only is sent one', { GET: HLS }, HLS, 2],
  ['"some bytes" is no answer', { HEAD: UNKNOWN, GET: HLS }, HLS, 2],
  ['nobody knows it', {}, UNKNOWN, 2],
])('without an ending, %s', async (_, answers, contentType, requests) => {
  const fetch = serve(answers);
  expect(await detectContentType('https://cdn.test/play?id=1.2', DEFAULT_CONFIG)).toBe(contentType);
  expect(fetch).toHaveBeenCalledTimes(requests);
});

test('a server that cannot be reached leaves the type open', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  expect(await detectContentType('https://cdn.test/play', DEFAULT_CONFIG)).toBe(UNKNOWN);
});

test('a server that never answers leaves it open, too', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const fetch = (_: string, { signal }: { signal: AbortSignal }) =>
    new Promise((_, reject) => signal.addEventListener('abort', reject));
  vi.stubGlobal('fetch', fetch);
  const answer = detectContentType('https://cdn.test/play', DEFAULT_CONFIG);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await answer).toBe(UNKNOWN);
});

test('a way that is switched off is not gone', async () => {
  const fetch = serve({ HEAD: HLS, GET: HLS });
  const ways = { ...enableContentTypeDetection, fromHeadRequest: false, fromGetRequest: false };
  const config = { ...DEFAULT_CONFIG, enableContentTypeDetection: ways };
  expect(await detectContentType('https://cdn.test/play', config)).toBe(UNKNOWN);
  expect(fetch).not.toHaveBeenCalled();
});
