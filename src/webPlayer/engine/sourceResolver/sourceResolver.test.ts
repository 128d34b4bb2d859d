import { expect, onTestFinished, test, vi } from 'vitest';
import { noop } from '../../../foundation/values';
import type { Player } from '../core/Player';
import type { AdServices } from './adServices';
import { createVelmoraSourceResolver } from './createVelmoraSourceResolver';
import { platformClient } from './platformClient';
import { getStreamInfo, resolveStreamInfo } from './streamInfo';
import type { StreamInfo, StreamSource, VelmoraCustomData } from './types';

const names = { fairPlay: 'com.apple.fps', widevine: 'com.widevine.alpha' };

/** A set that has one key system. */
function setWith(own?: keyof typeof names) {
  vi.stubGlobal('navigator', {
    requestMediaKeySystemAccess: async (system: string, [wanted]: object[]) => {
      if (!own || names[own] !== system) throw new Error('Not supported');
      return { getConfiguration: () => wanted };
    },
  });
}

const warn = vi.fn();
const player = {
  getHandler: () => ({ getId: () => 'fallback' }),
  getServices: () => ({ log: { createLogger: () => ({ warn }) } }),
} as unknown as Player;

/** Where a player finds what the service has told of. */
function resolve(value: StreamInfo, customData: VelmoraCustomData = {}, adServices?: AdServices) {
  const { resolveSource } = createVelmoraSourceResolver({ adServices });
  const data = { ...customData, resolvedData: { streamInfo: { value } } };
  return resolveSource('1', data as never, { player });
}

const hls = { url: 'hls' };
const dash = { url: 'dash' };
const sealed = (stream: StreamSource, ...keySystems: ('FAIRPLAY' | 'WIDEVINE')[]) => {
  const drm = { url: 'licences', jwtToken: 'token' };
  return { ...stream, drm: keySystems.length > 0 ? { ...drm, keySystems } : drm };
};
const bothSealed = { hls: sealed(hls), dash: sealed(dash) };
const forWidevine = { url: 'hls for Widevine' };

test.each<[keyof typeof names | undefined, string, StreamInfo, string, VelmoraCustomData?]>([
  ['widevine', 'clear HLS before clear DASH', { hls: [hls], dash: [dash] }, 'hls'],
  ['widevine', 'DASH where HLS is not wanted', { hls, dash }, 'dash', { enableHls: false }],
  ['widevine', 'what is sealed before what is clear', { hls, dash: sealed(dash) }, 'dash'],
  ['fairPlay', 'HLS sealed for it', bothSealed, 'hls'],
  ['widevine', 'DASH where HLS is for FairPlay', bothSealed, 'dash'],
  ['widevine', 'HLS that is said to be for it', bothSealed, 'hls', { enableWidevineInHls: true }],
  [
    'widevine',
    'HLS of its own',
    { ...bothSealed, hlsWidevine: sealed(forWidevine) },
    forWidevine.url,
  ],
  [undefined, 'the clear one alone', { hls: sealed(hls), dash }, 'dash'],
])('a set with the key system %s plays %s', async (system, _, info, url, customData) => {
  setWith(system);
  expect(await resolve(info, customData)).toHaveProperty('url', url);
});

test('a clear stream does not wait for a set that is slow to tell its key systems', async () => {
  vi.stubGlobal('navigator', { requestMediaKeySystemAccess: () => new Promise(noop) });
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  expect(await resolve({ hls, dash })).toHaveProperty('url', 'hls');
});

test('a set that is slow to tell its key systems is asked again for the next video', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.stubGlobal('navigator', { requestMediaKeySystemAccess: () => new Promise(noop) });
  const { resolveSource } = createVelmoraSourceResolver();
  const play = () => {
    const streamInfo = { value: { dash: sealed(dash) } };
    return resolveSource('1', { resolvedData: { streamInfo } } as never, { player });
  };
  const first = expect(play()).rejects.toThrow('No supported stream is available!');
  await vi.runAllTimersAsync();
  await first;
  setWith('widevine');
  expect(await play()).toHaveProperty('url', 'dash');
});

test('a stream for several key systems comes with what each of them needs', async () => {
  setWith('widevine');
  const { drm } = await resolve({ hls: sealed(hls, 'FAIRPLAY', 'WIDEVINE') });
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
  ['names no streams', {}, 'Failed to load media!'],
  ['has none of a kind', { hls: [], dash: [] }, 'No supported stream is available!'],
  ['has them for other sets', bothSealed, 'No supported stream is available!'],
])('a video whose service %s fails', async (_, info, message) => {
  setWith();
  await expect(resolve(info)).rejects.toThrow(message);
});

test('subtitles come along in the one format that every engine reads', async () => {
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

test('advertisements are put in by whoever the player has for it', async () => {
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
])('what is told at %s (live: %s) is asked for at %s', async (url, isLive, asked) => {
  const fetch = vi.fn(async () => Response.json({ hls: null, dash }));
  vi.stubGlobal('fetch', fetch);
  expect(await getStreamInfo(url, isLive)).toEqual({ dash });
  expect(fetch).toHaveBeenCalledWith(asked, expect.anything());
});

test.each([
  ['null', 'The platform did not answer'],
  ['', 'The platform did not answer'],
  ['<html>', 'The answer of the platform cannot be read'],
  ['{}', 'The platform names no streams of this video'],
])('whoever waits for a video is told in plain words of the answer "%s"', async (body, message) => {
  const headers = { 'Content-Type': 'application/json' };
  vi.stubGlobal('fetch', async () => new Response(body, { headers }));
  const wanted = { customData: {}, http: platformClient, id: '7' };
  await expect(resolveStreamInfo(wanted)).rejects.toThrow(message);
  const streams = getStreamInfo('https://tv.test/7', false);
  if (body === '{}') expect(await streams).toEqual({});
  else await expect(streams).rejects.toThrow('Failed to get video url!');
});

test.each([
  [false, 'https://tv.test/api/v3/stream/vod/7', undefined],
  [true, '/stream', expect.objectContaining({ eventId: '7' })],
])('a refusal of the streams ends it; live: %s', async (isLive, path, query) => {
  vi.stubGlobal('fetch', async () => new Response('', { status: 403 }));
  const get = vi.fn(async () => ({ playerUrlCallback: 'https://tv.test/7' })) as never;
  const http = { baseUrl: 'https://tv.test/api/v2', get };
  const answer = resolveStreamInfo({ customData: { isLive }, http, id: '7' });
  await expect(answer).rejects.toThrow('Failed to get video url!');
  expect(get).toHaveBeenCalledWith(...[path, query].filter((given) => given));
});
