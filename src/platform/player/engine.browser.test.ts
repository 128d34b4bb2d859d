import { expect, test } from 'vitest';
import { videoTracks } from '../../../demo/media/clips';
import { openPlayer, startEvents } from '../../../test/player';
import { withTelevision } from '../../../test/television';
import type { NativeDrmConfig } from './contract';

withTelevision();

/** Returns the DRM configuration for this stream, with the licence server of the demo service. */
function getDrmConfig(uri: string): NativeDrmConfig {
  const { origin, pathname } = new URL(uri);
  const [, , , kind, id, ticket] = pathname.split('/');
  return {
    id: '1',
    contentUrl: uri,
    drmScheme: 'widevine',
    licensingServerUrl: `${origin}/media/licence/${kind}/${id}`,
    croToken: `Bearer ${ticket}`,
  };
}

test.each([
  ['a film', 'film', 'hls'],
  ['a film that has a DRM configuration but is not encrypted', 'film', 'dash'],
  ['a live stream', 'live', 'hls'],
  ['a live stream with a recording of some hours', 'liveDvr', 'dash'],
] as const)('%s starts automatically', async (_, place, format) => {
  const { page, streamUrl, show, position, getEventLog } = await openPlayer();
  await page.route('**/main.mpd', async (route) => {
    const response = await route.fetch();
    // Add an empty period, such as an advertisement break that wasn't filled.
    const body = (await response.text()).replace('<Period', '<Period id="break" start="PT0S"/>$&');
    await route.fulfill({ response, body });
  });
  const uri = streamUrl(place, format);
  const isDash = format === 'dash';
  const contentType = isDash ? 'application/dash+xml' : 'application/x-mpegURL';
  await show({ source: { uri, contentType, drm: isDash ? getDrmConfig(uri) : undefined } });
  await expect.poll(getEventLog).toEqual(startEvents);
  const first = await position();
  await expect.poll(position).toBeGreaterThan(first + 0.5);
});

test('after a source fails, the next one starts at the same position', async () => {
  const { demo, streamUrl, show, position, getEventLog, resume } = await openPlayer();
  demo.world.faults.add({ path: '/media/hls/*', status: 404 });
  await resume(streamUrl('film'), 1200);
  await expect.poll(getEventLog).toEqual(['onError']);
  await show({ source: { uri: streamUrl('film', 'hls-spare') } });
  await expect.poll(getEventLog).toEqual(['onError', ...startEvents]);
  expect(await position()).toBeGreaterThanOrEqual(1200);
});

test('a video continues after the network was interrupted', async () => {
  const { demo, streamUrl, getStreamRequests, show, position, getEventLog, seekTo } =
    await openPlayer();
  await show({ source: { uri: streamUrl('film') } });
  await expect.poll(getEventLog).toEqual(startEvents);
  demo.world.faults.add({ path: '/media/hls/*', drop: true });
  await seekTo(1200);
  await expect.poll(getEventLog).toEqual([...startEvents, 'onBuffer']);
  const before = getStreamRequests().length;
  // Wait until many requests have failed. The player must keep trying instead of reporting an error.
  await expect.poll(() => getStreamRequests().length).toBeGreaterThan(before + 12);
  demo.world.faults.clear();
  await expect.poll(position).toBeGreaterThan(1200.5);
  const after = (await getEventLog()).slice(startEvents.length);
  expect(after.filter((name) => name === 'onBuffer')).toHaveLength(2);
  expect(after).toContain('onReadyForDisplay');
  expect(after).not.toContain('onError');
});

test('a film continues without a segment that is damaged in each quality', async () => {
  const { demo, streamUrl, position, getEventLog, resume } = await openPlayer();
  const uri = streamUrl('film');
  for (const quality of Object.keys(videoTracks)) {
    const { pathname } = new URL(`${quality}/301.m4s`, uri);
    demo.world.faults.add({ path: pathname, status: 200, body: '<p>Please sign in</p>' });
  }
  await resume(uri, 1200);
  await expect.poll(position).toBeGreaterThan(1208);
  expect(await getEventLog()).not.toContain('onError');
});

/**
 * Lets the browser decrypt the test stream: makes ClearKey, which every browser supports, available
 * under the name of the key system that the player requests.
 */
function provideKeySystem() {
  const clearKey = { keySystem: 'org.w3.clearkey', initDataType: 'cenc' };
  const { mediaCapabilities } = navigator;
  const getDecodingInfo = mediaCapabilities.decodingInfo.bind(mediaCapabilities);
  type Configuration = MediaDecodingConfiguration & {
    keySystemConfiguration?: { keySystem: string };
  };
  mediaCapabilities.decodingInfo = async ({ keySystemConfiguration, ...media }: Configuration) => {
    if (!keySystemConfiguration) return getDecodingInfo(media);
    const answer = await getDecodingInfo({
      ...media,
      keySystemConfiguration: clearKey,
    } as Configuration);
    const { keySystemAccess } = answer as unknown as { keySystemAccess: object };
    Object.defineProperty(keySystemAccess, 'keySystem', {
      value: keySystemConfiguration.keySystem,
    });
    return answer;
  };
  const request = navigator.requestMediaKeySystemAccess.bind(navigator);
  navigator.requestMediaKeySystemAccess = () =>
    request(clearKey.keySystem, [
      { videoCapabilities: [{ contentType: 'video/mp4; codecs="avc1.42E01E"' }] },
    ]);
}

const keyId = '07'.repeat(16);
const base64 = (bytes: string) => Buffer.from(bytes, 'hex').toString('base64');
const licence = {
  keys: [{ kty: 'oct', kid: base64(keyId).slice(0, 22), k: base64(keyId).slice(0, 22) }],
  type: 'temporary',
};
/** The element of a manifest that marks a stream as encrypted and contains the id of its key. */
const protectionElement = `
  <ContentProtection schemeIdUri="urn:uuid:edef8ba9-79d6-4ace-a3c8-27dcd51d21ed">
    <pssh xmlns="urn:mpeg:cenc:2013">${base64(
      `0000003470737368010000001077efecc0b24d02ace33c1e52e2fb4b00000001${keyId}00000000`,
    )}</pssh>
  </ContentProtection>`;

test.each([
  ['plays with a licence, and only the licence server sees the token', true, startEvents],
  ['fails if the device cannot decrypt it', false, ['onError']],
])('an encrypted film %s', async (_, canDecrypt, expected) => {
  const { page, demo, streamUrl, show, getEventLog } = await openPlayer();
  if (canDecrypt) await page.evaluate(provideKeySystem);
  demo.world.faults.add({ path: '/media/licence/*', method: 'POST', status: 200, body: licence });
  await page.route('**/main.mpd', async (route) => {
    const response = await route.fetch();
    const manifest = await response.text();
    const body = manifest.replace(/<AdaptationSet .*>/g, (tag) => tag + protectionElement);
    await route.fulfill({ response, body });
  });
  const uri = streamUrl('film', 'dash');
  const drm = getDrmConfig(uri);
  await show({ source: { uri, contentType: 'application/dash+xml', drm } });
  await expect.poll(getEventLog).toEqual(expected);
  const withToken = demo.world.log.entries.filter(({ headers }) => headers.authorization);
  expect(withToken.map(({ path, headers }) => [path, headers.authorization])).toEqual(
    canDecrypt ? [[new URL(drm.licensingServerUrl).pathname, drm.croToken]] : [],
  );
});
