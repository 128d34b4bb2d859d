import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../../config/environment';
import type { SessionVideo } from '../../../lib/store/video/model';
import { ContentTypes, type PlayerSource } from './PlayerSource';

beforeEach(() => vi.resetModules());

const hls: PlayerSource = {
  url: 'https://cdn.test/7.m3u8',
  contentType: ContentTypes.HLS,
  index: 0,
};
const film: SessionVideo = { id: 7, type: 'VOD', title: 'The Night', duration: 5400 };

type Request = Parameters<typeof import('./nativeSource').getVideoSource>[0];

async function client(given: Record<string, string> = {}) {
  vi.doMock('../../../../config/build', () => environmentOf(given));
  const { $realm } = await import('../../../foundation/realm/service');
  const { getVideoSource } = await import('./nativeSource');
  return {
    $realm,
    sourceOf: (request: Partial<Request> = {}) =>
      getVideoSource({
        ...{ data: film, source: hls, alternatives: [], seek: false, correlationId: 'c-1' },
        ...request,
      }),
  };
}

test('the source of a film contains its ids as strings', async () => {
  const { sourceOf } = await client();
  expect(sourceOf({ playlistId: 3, seriesId: '4' })).toMatchObject({
    uri: hls.url,
    contentType: 'application/x-mpegURL',
    id: '7',
    duration: '5400',
    playlistId: '3',
    seriesId: '4',
    selectedSubtitleTrack: '',
    preferredAudioTracks: ['en_US', 'en-US'],
    limitedSeekableRange: {},
    nowPlaying: { title: 'The Night' },
  });
});

test('the source of a channel contains its name and the current programme', async () => {
  const { sourceOf } = await client();
  const currentProgramme = { programme: 'News', startDate: 1000, endDate: 2000 };
  const data: SessionVideo = {
    ...{ id: 8, type: 'LIVE', live: true, title: 'Channel One' },
    programmingInfo: { channelId: 1, currentProgramme },
  };
  const channel = { id: '3.1', type: 'EPG', channelId: 1 } as const;
  expect(sourceOf({ data, channel })).toMatchObject({
    channelId: '1',
    channelName: 'Channel One',
    nowPlaying: { title: 'News', startDate: 1000, endDate: 2000 },
  });
});

test.each([
  ['https://cdn.test/7.m3u8?ticket=a.mpd', 'm3u8'],
  ['https://cdn.test/7.mpd', 'mpd'],
  ['https://cdn.test/7', undefined],
])('%s is a stream of type %s', async (url, type) => {
  const { sourceOf } = await client();
  expect(sourceOf({ source: { ...hls, url } }).type).toBe(type);
});

test('server-side advertisements of a source are preferred to those of the video', async () => {
  const { sourceOf } = await client();
  const adsAt = (vmapUrl: string) => ({ provider: 'YOSPACE', vmapUrl });
  const data = { ...film, ads: adsAt('video'), adsConfiguration: { adUnits: [] } };
  expect(sourceOf({ data })).toMatchObject({
    uri: 'video',
    ads: { adUnits: [{ adProvider: 'YOSPACE' }] },
  });
  expect(sourceOf({ data, source: { ...hls, ads: adsAt('source') } }).uri).toBe('source');
  expect(sourceOf().ads).toBeUndefined();
});

test.each([
  ['androidtv', 'Bearer token'],
  ['firetv', 'Bearer token'],
  ['tvos', 'token'],
])('the token for the licence server has the format of %s', async (PLATFORM, croToken) => {
  const { sourceOf } = await client({ PLATFORM });
  const drm = { url: 'https://licence.test', jwtToken: 'token', keySystems: ['WIDEVINE'] };
  expect(sourceOf({ source: { ...hls, drm } }).drm).toEqual({
    id: '7',
    contentUrl: hls.url,
    drmScheme: 'widevine',
    licensingServerUrl: 'https://licence.test',
    croToken,
  });
});

test('analytics receive the title only if the tenant allows it, and nothing without consent', async () => {
  const { $realm, sourceOf } = await client({ VIDEO_ANALYTICS_KEY: 'built-in' });
  const { settings } = $realm.data;
  const measured = (hasConsent = true) => sourceOf({ viewerId: 'ann', hasConsent }).config.muxData;
  Object.assign(settings, { contentTitles: 'HIDE' });
  expect(measured()).toMatchObject({
    envKey: 'built-in',
    subPropertyId: 'ktx.corvane',
    viewerUserId: 'ann',
    videoId: '7',
    videoIsLive: false,
    videoStreamType: 'on-demand',
    videoTitle: '[Not Available]',
    playerName: 'Android TV App',
    correlationId: 'c-1',
  });
  Object.assign(settings, { contentTitles: 'SHOW', videoAnalyticsKey: 'of the realm' });
  expect(measured()).toMatchObject({ envKey: 'of the realm', videoTitle: 'The Night' });
  expect(measured(false).envKey).toBe('');
});

test('missing data of the video and the tenant leaves no undefined values in the source', async () => {
  const { $realm, sourceOf } = await client();
  Object.assign($realm.dataRaw, { defaultRealmLanguage: undefined });
  const channel: SessionVideo = { type: 'LIVE', live: true, programmingInfo: {} };
  for (const data of [{}, channel, { ...channel, programmingInfo: { currentProgramme: {} } }]) {
    const source = sourceOf({ data });
    expect(source.preferredAudioTracks).toEqual(['en_US', 'en-US']);
    // Search for null as well: an invalid date becomes null in JSON.
    expect(JSON.stringify(source)).not.toMatch(/undefined|null|NaN/);
  }
});
