/*
 * Checks how the content type of a URL is found: by its extension, then by a HEAD request, then by
 * a GET request. `fetch` is replaced in each test, and the number of its calls shows how far the
 * search went. A failed request has to end in the default content type, not in an error.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { DEFAULT_CONFIG } from '../../config/defaultConfig';
import { detectContentType } from './contentType';

const HLS = 'application/x-mpegURL';
const { defaultContentType: UNKNOWN, enableContentTypeDetection } = DEFAULT_CONFIG;

/**
 * Mocks `fetch`. The response to a HEAD or GET request has the given content type, or status 405 if
 * none is given.
 */
function mockServer(contentTypes: { HEAD?: string; GET?: string } = {}) {
  const fetch = vi.fn(async (_url: string, { method }: { method: 'HEAD' | 'GET' }) => {
    const type = contentTypes[method];
    // Status 405 makes `response.ok` false, so the search goes on to the next step.
    return new Response(null, type ? { headers: { 'Content-Type': type } } : { status: 405 });
  });
  vi.stubGlobal('fetch', fetch);
  return fetch;
}

// Relative URLs such as "/live/main.MPD" are resolved against `location.href`.
beforeEach(() => vi.stubGlobal('location', { href: 'https://tv.test/watch' }));

// Only the path counts, in upper or lower case. The second URL has "c.mp4" in its query, yet its
// type comes from "MPD".
test.each([
  ['https://cdn.test/film.m3u8', HLS],
  ['/live/main.MPD?token=a.b/c.mp4#t=3', 'application/dash+xml'],
  ['https://cdn.test/film.ism/Manifest', 'application/vnd.ms-sstr+xml'],
])('the type of %s is detected by its extension', async (url, contentType) => {
  const fetch = mockServer();
  expect(await detectContentType(url, DEFAULT_CONFIG)).toBe(contentType);
  expect(fetch).not.toHaveBeenCalled();
});

// The number in each row is how many requests are expected. The dot in "id=1.2" belongs to the
// query, so the file "play" has no extension.
test.each([
  ['a HEAD request returns the type', { HEAD: HLS }, HLS, 1],
  ['a GET request follows if HEAD is rejected', { GET: HLS }, HLS, 2],
  ['a GET request follows if the type is too general', { HEAD: UNKNOWN, GET: HLS }, HLS, 2],
  ['the type remains unknown', {}, UNKNOWN, 2],
])('without an extension, %s', async (_, contentTypes, contentType, requests) => {
  const fetch = mockServer(contentTypes);
  expect(await detectContentType('https://cdn.test/play?id=1.2', DEFAULT_CONFIG)).toBe(contentType);
  expect(fetch).toHaveBeenCalledTimes(requests);
});

test('the type remains unknown if the server cannot be reached', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  expect(await detectContentType('https://cdn.test/play', DEFAULT_CONFIG)).toBe(UNKNOWN);
});

test('the type remains unknown if the server never answers', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const fetch = (_: string, { signal }: { signal: AbortSignal }) =>
    new Promise((_, reject) => signal.addEventListener('abort', reject));
  vi.stubGlobal('fetch', fetch);
  // This is not awaited yet, because nothing settles until the clock below is moved.
  const detected = detectContentType('https://cdn.test/play', DEFAULT_CONFIG);
  // The HEAD and GET requests are aborted after 4 seconds each, one after the other, so 10 seconds
  // cover both.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await detected).toBe(UNKNOWN);
});

test('no request is sent if detection by requests is switched off', async () => {
  const fetch = mockServer({ HEAD: HLS, GET: HLS });
  const switches = {
    ...enableContentTypeDetection,
    fromHeadRequest: false,
    fromGetRequest: false,
  };
  const config = { ...DEFAULT_CONFIG, enableContentTypeDetection: switches };
  expect(await detectContentType('https://cdn.test/play', config)).toBe(UNKNOWN);
  expect(fetch).not.toHaveBeenCalled();
});
