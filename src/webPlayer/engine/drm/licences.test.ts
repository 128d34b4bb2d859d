/*
 * Checks what `FairPlay` and `Widevine` put into licence requests, without a network. For
 * FairPlay, `fetch` is stubbed with prepared answers, and the tests read back what was passed to
 * it. For Widevine nothing is sent: the test calls `headers()` with a fake player and decodes the
 * key ids from the result.
 */
import { expect, test, vi } from 'vitest';
import type { Player } from '../core/Player';
import { FairPlay } from './FairPlay';
import { Widevine } from './Widevine';

const server = 'https://licences.test/';

/**
 * Reverses `licenceHeaders`: Base64, then JSON. If the header is missing, `JSON.parse('')` throws,
 * so the test fails instead of comparing nothing.
 */
const infoIn = (headers: unknown) =>
  JSON.parse(atob(new Headers(headers as HeadersInit).get('X-DRM-INFO') ?? ''));

/**
 * The answers are used up in order, so they must be listed in the order of the requests. The
 * returned function gives the options of a `fetch` call, counted from 0, or an empty object if
 * there was no such call.
 */
function stubServer(...answers: Response[]) {
  const fetch = vi.fn<typeof globalThis.fetch>();
  for (const answer of answers) fetch.mockResolvedValueOnce(answer);
  vi.stubGlobal('fetch', fetch);
  return (call: number) => fetch.mock.calls[call]?.[1] ?? {};
}

test('FairPlay: a licence request names the key and the device', async () => {
  const requestOf = stubServer(
    Response.json({ response: 'BwgJ\n' }),
    new Response('AQID'),
    Response.json({ response: '' }),
  );
  const one = new FairPlay('Bearer token', server);
  // This view starts at the second byte of its buffer. The challenge must be `AQID` (1, 2, 3);
  // encoding the whole buffer would give `AAECAw==`.
  const message = new Uint8Array([0, 1, 2, 3]).subarray(1);
  const event = { target: { contentId: 'skd://film' }, message };
  // `BwgJ` is Base64 for 7, 8, 9. The line break after it in the answer must not disturb the
  // decoding.
  expect([...(await one.getLicense(event))]).toEqual([7, 8, 9]);
  const body = JSON.parse(String(requestOf(0).body));
  expect(body).toEqual({
    content_id: 'skd://film',
    device_id: expect.stringMatching(
      /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/,
    ),
    challenge: 'AQID',
    cro: 'Bearer token',
  });

  // No content id is passed here, so the expected key id has to come from the earlier `getLicense`
  // call.
  expect([...(await one.getCertificate())]).toEqual([1, 2, 3]);
  expect(infoIn(requestOf(1).headers)).toEqual({
    system: 'com.apple.fps',
    key_ids: ['skd://film'],
  });

  // Another instance with another token must still send the same device id.
  await new FairPlay('Bearer other', server).getLicense(event);
  expect(JSON.parse(String(requestOf(2).body)).device_id).toBe(body.device_id);
});

test('FairPlay: an error response is not used as a certificate', async () => {
  stubServer(new Response('Gone', { status: 500 }));
  // The method is detached from its object, so it must work without being called on the instance.
  const { getCertificate } = new FairPlay('Bearer token', server);
  await expect(getCertificate()).rejects.toThrow('500');
});

/**
 * The first entry has no key id, so the search for one must not stop there.
 */
const track = (keyId: string | null, value = 'cenc') => ({
  contentProtection: [{ value: 'Widevine' }, { value, cencDefaultKid: keyId }],
});
const dashWith = (audio: object[], video: object[]) => {
  const tracks: Record<string, object[]> = { audio, video };
  return {
    getCurrentTrackFor: (type: string) => tracks[type]?.[0] ?? null,
    getTracksFor: (type: string) => tracks[type],
  };
};

const system = 'com.widevine.alpha';

test.each([
  [
    'dash.js, for all tracks',
    'dash',
    dashWith([track('a')], [track('b'), track(null)]),
    ['a', 'b'],
  ],
  ['dash.js, for audio without video', 'dash', dashWith([track('a')], []), ['a']],
  [
    'dash.js, for encrypted audio with unencrypted video',
    'dash',
    dashWith([track('a')], [{}]),
    ['a'],
  ],
  ['Shaka Player', 'shaka', { drmInfo: () => ({ keyIds: new Set(['a', 'b']) }) }, ['a', 'b']],
  ['Shaka Player before it knows the keys', 'shaka', { drmInfo: () => null }, undefined],
  ['the player of a Tizen television', 'tizen', undefined, undefined],
  ['a Cast receiver', 'chromecast', undefined, undefined],
])('the key ids in a licence request of %s', (_, id, engine, keyIds) => {
  // Each `getHandler` call removes one handler, and a third call gets undefined. The headers made
  // with the second handler must therefore be kept for later calls.
  const handlers = [{ getId: () => 'fallback' }, { getId: () => id, getEngine: () => engine }];
  const player = { getHandler: () => handlers.shift() } as unknown as Player;
  const { headers } = new Widevine(player, 'Bearer token', server);
  // Expect no headers at first: they depend on the handler of the video, which hasn't been chosen yet.
  expect(headers()).toEqual({});
  expect(headers()).toHaveProperty('Authorization', 'Bearer token');
  expect(infoIn(headers())).toEqual(keyIds ? { system, key_ids: keyIds } : { system });
});
