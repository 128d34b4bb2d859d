import { expect, test } from 'vitest';
import { serviceForTest } from '../testing';
import { ContentApi, getEndpointUrl } from './api';
import { Endpoints } from './vocabulary';

test.each([
  [{ section: 'home' }, '/content/home'],
  [{ section: 'home', bucketExid: 'a b', bucket: 'News' }, '/content/home/bucket/a%20b'],
  [{ section: 'home', bucket: 'News & more' }, '/content/home/News%20%26%20more'],
  [{ section: 'home', endpoint: Endpoints.FAVOURITE }, '/favourite/vods'],
  [{ section: 'playlist', endpoint: Endpoints.PLAYLIST, id: 42 }, '/playlist/42'],
])('%o has the path %s', (place, path) => {
  expect(getEndpointUrl(place)).toBe(path);
});

const zoneOffset = '+01:00';
const hidden = 'displaySectionLinkBuckets=HIDE&displayEpgBuckets=HIDE';
const from = Date.UTC(2026, 0, 1);
const window = 'from=2026-01-01T00%3A00%3A00.000Z&to=2026-01-02T00%3A00%3A00.000Z';

test.each<[string, () => Promise<unknown>, string]>([
  [
    'a playlist is requested without a number of rows',
    () =>
      ContentApi.getSection({
        section: 'playlist',
        endpoint: Endpoints.PLAYLIST,
        id: 42,
        sectionProps: { resultPerPage: 25, lastSeen: 'a+b' },
      }),
    `/api/v4/playlist/42?rpp=25&${hidden}&displayEmptyBucketShortcuts=SHOW&lastSeen=a%2Bb`,
  ],
  [
    'the schedule is requested with the time zone',
    () =>
      ContentApi.getSection({
        section: 'schedule',
        bucketId: 'A',
        bucketExid: 'A',
        bucketProps: { resultPerPage: 5, zoneOffset },
      }),
    '/api/v4/content/schedule/bucket/A?rpp=5&zo=%2B01%3A00',
  ],
  [
    'other sections are requested without a time zone',
    () => ContentApi.getSection({ section: 'home', sectionProps: { zoneOffset } }),
    `/api/v4/content/home?${hidden}&displayEmptyBucketShortcuts=SHOW`,
  ],
  [
    'titles are requested by their tag',
    () => ContentApi.getContentsByTag({ id: 'final' }),
    '/api/v3/tagged/vod?tag=final&rpp=5',
  ],
  [
    'a live event is requested by its id',
    () => ContentApi.getById({ id: 77, type: 'LIVE_EVENT', includePlaybackDetails: 'URL' }),
    '/api/v2/event/77?includePlaybackDetails=URL',
  ],
  [
    'the programmes of a channel are requested by time',
    () => ContentApi.getEPGProgrammes({ channelId: 17, from, to: from + 86_400_000 }),
    `/api/v4/epg/content/programmes?categorisedChannelId=17&channelId=17&${window}`,
  ],
])('%s', async (_, send, url) => {
  const { requestLog } = await serviceForTest();
  // Ignore the response: this test only checks the request.
  await send().catch(() => undefined);
  expect(requestLog()).toEqual([`GET ${url}`]);
});

test('programmes are not requested if the time is missing', async () => {
  const { requestLog } = await serviceForTest();
  const request = { channelId: 17, from, to: undefined as unknown as number };
  await expect(ContentApi.getEPGProgrammes(request)).rejects.toThrow('time');
  expect(requestLog()).toEqual([]);
});
