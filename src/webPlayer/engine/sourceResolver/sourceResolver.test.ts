import { expect, onTestFinished, test, vi } from 'vitest';
import { noop } from '../../../foundation/values';
import type { Player } from '../core/Player';
import type { AdServices } from './adServices';
import { createVelmoraSourceResolver } from './createVelmoraSourceResolver';
import { serviceClient } from './serviceClient';
import { getStreamInfo, resolveStreamInfo } from './streamInfo';
import type { StreamInfo, StreamSource, VelmoraCustomData } from './types';

const names = { fairPlay: 'com.apple.fps', widevine: 'com.widevine.alpha' };

/** Stubs a device that supports only the given key system, or none. */
function stubKeySystem(supported?: keyof typeof names) {
  vi.stubGlobal('navigator', {
    requestMediaKeySystemAccess: async (system: string, [wanted]: object[]) => {
      if (!supported || names[supported] !== system) throw new Error('Not supported');
      return { getConfiguration: () => wanted };
    },
  });
}

const warn = vi.fn();
const player = {
  getHandler: () => ({ getId: () => 'fallback' }),
  getServices: () => ({ log: { createLogger: () => ({ warn }) } }),
} as unknown as Player;

/** Resolves a source for which the service has returned these streams. */
function resolve(value: StreamInfo, customData: VelmoraCustomData = {}, adServices?: AdServices) {
  const { resolveSource } = createVelmoraSourceResolver({ adServices });
  const data = { ...customData, resolvedData: { streamInfo: { value } } };
  return resolveSource('1', data as never, { player });
}

const hls = { url: 'hls' };
const spare = { url: 'spare' };
const dash = { url: 'dash' };
const encrypted = (stream: StreamSource, ...keySystems: ('FAIRPLAY' | 'WIDEVINE')[]) => {
  const drm = { url: 'licences', jwtToken: 'token' };
  return { ...stream, drm: keySystems.length > 0 ? { ...drm, keySystems } : drm };
};
const bothEncrypted = { hls: encrypted(hls), dash: encrypted(dash) };
const forWidevine = { url: 'hls for Widevine' };

test.each<[keyof typeof names | undefined, string, StreamInfo, string, VelmoraCustomData?]>([
  ['widevine', 'unencrypted HLS rather than unencrypted DASH', { hls: [hls], dash: [dash] }, 'hls'],
  ['widevine', 'DASH if HLS is disabled', { hls, dash }, 'dash', { enableHls: false }],
  [
    'widevine',
    'the stream at a given position',
    { hls: [hls, spare] },
    'spare',
    { streamIndex: 1 },
  ],
  [
    'widevine',
    'an encrypted stream rather than an unencrypted one',
    { hls, dash: encrypted(dash) },
    'dash',
  ],
  ['fairPlay', 'HLS with FairPlay', bothEncrypted, 'hls'],
  ['widevine', 'DASH if HLS is encrypted for FairPlay', bothEncrypted, 'dash'],
  [
    'widevine',
    'HLS if it is configured for Widevine',
    bothEncrypted,
    'hls',
    { enableWidevineInHls: true },
  ],
  [
    'widevine',
    'the HLS stream for Widevine',
    { ...bothEncrypted, hlsWidevine: encrypted(forWidevine) },
    forWidevine.url,
  ],
  [undefined, 'only the unencrypted stream', { hls: encrypted(hls), dash }, 'dash'],
])('a device with the key system %s plays %s', async (system, _, info, url, customData) => {
  stubKeySystem(system);
  expect(await resolve(info, customData)).toHaveProperty('url', url);
});

test('an unencrypted stream does not wait for a slow detection of key systems', async () => {
  vi.stubGlobal('navigator', { requestMediaKeySystemAccess: () => new Promise(noop) });
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  expect(await resolve({ hls, dash })).toHaveProperty('url', 'hls');
});

test('the key systems are detected again for the next video if the device was too slow', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.stubGlobal('navigator', { requestMediaKeySystemAccess: () => new Promise(noop) });
  const { resolveSource } = createVelmoraSourceResolver();
  const play = () => {
    const streamInfo = { value: { dash: encrypted(dash) } };
    return resolveSource('1', { resolvedData: { streamInfo } } as never, { player });
  };
  const first = expect(play()).rejects.toThrow('No supported stream is available!');
  await vi.runAllTimersAsync();
  await first;
  stubKeySystem('widevine');
  expect(await play()).toHaveProperty('url', 'dash');
});

test('a stream for several key systems gets the DRM options of each', async () => {
  stubKeySystem('widevine');
  const { drm } = await resolve({ hls: encrypted(hls, 'FAIRPLAY', 'WIDEVINE') });
  expect(drm).toEqual({
    fairPlay: expect.objectContaining({ getLicense: expect.any(Function) }),
    widevine: { licenseServerUrl: 'licences', headers: expect.any(Function) },
  });
  const { headers } = drm?.widevine ?? {};
  expect(typeof headers === 'function' && headers()).toEqual({
    Authorization: 'Bearer token',
    'X-DRM-INFO': btoa('{"system":"com.widevine.alpha"}'),
  });
});

test.each<[string, StreamInfo, string]>([
  ['returns no streams', {}, 'Failed to load media!'],
  ['returns empty lists', { hls: [], dash: [] }, 'No supported stream is available!'],
  ['returns only streams for other devices', bothEncrypted, 'No supported stream is available!'],
])('a video fails if the service %s', async (_, info, message) => {
  stubKeySystem();
  await expect(resolve(info)).rejects.toThrow(message);
});

test('only subtitles in the VTT format are used', async () => {
  const subtitles = [
    { format: 'srt', language: 'en', url: 'en.srt' },
    { format: 'vtt', lang: 'fr', url: 'fr.vtt' },
  ];
  const stream = { ...hls, subtitles };
  const french = { kind: 'subtitles', label: 'fr', lang: 'fr', src: 'fr.vtt' };
  expect((await resolve({ hls: stream })).textTracks).toEqual([french]);
  const without = await resolve({ hls: stream }, { enableTextTracks: false });
  expect(without.textTracks).toBeUndefined();
});

test('advertisements are inserted by the services that the player has', async () => {
  const getImaExpiringSource = vi.fn(async ({ daiUrl }) => ({ url: `${daiUrl} with ads` }));
  const services: AdServices = {
    ima: {
      getGoogleImaDaiUrl: (streams) => [streams].flat().find((stream) => stream?.url === 'dai'),
      getImaExpiringSource,
    },
    getSsaiPlaybackUrl: async ({ url, adsMetadata }) => `${url} with ${adsMetadata}`,
  };
  const info = { hls: [hls, { url: 'dai' }], ads: 'breaks' };
  const urls = async (given?: AdServices) => (await resolve(info, {}, given)).url;
  expect(await urls()).toBe('hls');
  expect(await urls(services)).toBe('dai with ads');
  getImaExpiringSource.mockRejectedValueOnce(new Error('Out of reach'));
  expect(await urls(services)).toBe('hls with breaks');
  expect(warn).toHaveBeenCalledWith('Failed to pick DRM SSAI stream. Out of reach');
});

test.each([
  ['HTTP://tv.test/1', false, 'https://tv.test/1'],
  ['http://tv.test/1', true, 'https://tv.test/1?dvr=true'],
  ['https://tv.test/1?a=b', true, 'https://tv.test/1?a=b&dvr=true'],
  ['http://localhost:8084/1', false, 'http://localhost:8084/1'],
])('the streams at %s (live: %s) are requested from %s', async (url, isLive, asked) => {
  const fetch = vi.fn(async () => Response.json({ hls: null, dash }));
  vi.stubGlobal('fetch', fetch);
  expect(await getStreamInfo(url, isLive)).toEqual({ dash });
  expect(fetch).toHaveBeenCalledWith(asked, expect.anything());
});

test.each([
  ['null', 'The service did not answer'],
  ['', 'The service did not answer'],
  ['<html>', 'The response of the service cannot be read'],
  ['{}', 'The service returned no streams for this video'],
])('the response "%s" causes an error with a clear message', async (body, message) => {
  const headers = { 'Content-Type': 'application/json' };
  vi.stubGlobal('fetch', async () => new Response(body, { headers }));
  const wanted = { customData: {}, http: serviceClient, id: '7' };
  await expect(resolveStreamInfo(wanted)).rejects.toThrow(message);
  const streams = getStreamInfo('https://tv.test/7', false);
  if (body === '{}') expect(await streams).toEqual({});
  else await expect(streams).rejects.toThrow('Failed to get video url!');
});

test.each([
  [false, 'https://tv.test/api/v3/stream/vod/7', undefined],
  [true, '/stream', expect.objectContaining({ eventId: '7' })],
])('a rejected request for the streams causes an error; live: %s', async (isLive, path, query) => {
  vi.stubGlobal('fetch', async () => new Response('', { status: 403 }));
  const get = vi.fn(async () => ({ playerUrlCallback: 'https://tv.test/7' })) as never;
  const http = { baseUrl: 'https://tv.test/api/v2', get };
  const answer = resolveStreamInfo({ customData: { isLive }, http, id: '7' });
  await expect(answer).rejects.toThrow('Failed to get video url!');
  expect(get).toHaveBeenCalledWith(...[path, query].filter((given) => given));
});
