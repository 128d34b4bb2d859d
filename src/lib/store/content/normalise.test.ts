/*
 * Checks how responses of the service are converted to the format of the store, and how new
 * programmes are merged with stored ones. The tests pass small objects through the functions and
 * mostly compare with `toMatchObject`, so further fields in a result don't make them fail.
 * `record` casts incomplete objects to items, `onAir` is a programme as it is sent, and
 * `programme` builds one that is already converted.
 */
import { expect, test } from 'vitest';
import { ContentMap } from './ContentMap';
import type { ContentItem, EpgProgramme } from './model';
import {
  mergeProgrammingInfo,
  normalizeContent,
  normalizeContentList,
  normalizeData,
  normalizeEPGProgrammeResponse,
  normalizeEPGProgrammes,
  transformPlaylistInfoToBuckets,
} from './normalise';

const record = (fields: object) => fields as ContentItem;
/**
 * The start of `onAir` in milliseconds since 1970. Change both together, because the expected ids
 * and times are derived from it.
 */
const NEW_YEAR = 1_609_459_200_000;
const onAir = { live: 'LIVE', startDate: '2021-01-01T00:00:00Z', endDate: '2021-01-01T01:00:00Z' };

test('the key of a guide channel consists of its category and its channel id', () => {
  // The sent `id` 1 is replaced with "3.17" before the key is built from type and id.
  const channel = record({ id: 1, type: 'EPG', categoryId: 3, channelId: 17, liveEventId: 77 });
  const { ids, entities } = normalizeContentList([channel]);
  expect(ids).toEqual(['EPG.3.17']);
  expect(entities['EPG.3.17']).toMatchObject({ id: '3.17', eventId: 77, programmes: [] });
});

test('a live event also gets its programmes with times in milliseconds', () => {
  // Without a current programme, the next one comes first and sets `programmesLoadedFrom`. It has
  // no id, so its start time becomes the id.
  const event = record({ id: 5, type: 'LIVE', programmingInfo: { nextProgramme: onAir } });
  expect(normalizeContent(event).programmingInfo).toMatchObject({
    nextProgramme: onAir,
    programmes: [{ id: NEW_YEAR, live: true, startDate: NEW_YEAR, endDate: NEW_YEAR + 3_600_000 }],
    programmesLoadedFrom: NEW_YEAR,
  });
  expect(normalizeEPGProgrammes([{ ...onAir, id: 8, live: 'VOD' }])).toMatchObject([
    { id: 8, live: false },
  ]);
});

test.each([
  [{ permission: 'ALLOWED' }, true],
  [{ permission: 'DISALLOWED' }, false],
  [undefined, false],
])('a video with the permission %o can be downloaded: %s', (contentDownload, expected) => {
  const video = record({ id: 1, type: 'VOD', contentDownload });
  expect(normalizeContent(video).isDownloadable).toBe(expected);
});

test('a title in two rows is stored once, with the data of the later row', () => {
  const row = (exid: string, title: string) => ({
    exid,
    type: 'PLAYLISTS',
    // Include null, which the service may send for a title that was deleted.
    contentList: [null as never, record({ id: 1, type: 'VOD', title })],
  });
  const { buckets, contents } = normalizeData([row('A', 'Old'), row('B', 'New')]);
  expect(buckets.allIds).toEqual(['A', 'B']);
  expect(buckets.byId.B).toMatchObject({ type: 'VOD_PLAYLIST', contentList: ['VOD.1'] });
  // Ids of all rows are appended without removing duplicates; only `byId` holds the title once.
  expect(contents.allIds).toEqual(['VOD.1', 'VOD.1']);
  expect(contents.byId['VOD.1']?.title).toBe('New');
});

// The first truthy value of `bucketId` and `exid` wins, as a string. The fallback uses the type as
// sent, hence "VOD_VIDEO.News" although the stored type is "VOD".
test.each([
  [{ bucketId: 7, exid: 'A' }, '7'],
  [{ bucketId: '', exid: 'A' }, 'A'],
  [{ exid: null }, 'VOD_VIDEO.News'],
])('a row with %o has the id %s, even if it is empty', (ids, bucketId) => {
  const { buckets } = normalizeData([{ ...ids, type: 'VOD_VIDEO', name: 'News' }]);
  expect(buckets.byId).toMatchObject({ [bucketId]: { bucketId, type: 'VOD', contentList: [] } });
});

test('a playlist without videos becomes an empty row without further pages', () => {
  const paging = { lastSeen: 'x', moreDataAvailable: true };
  expect(transformPlaylistInfoToBuckets({ id: 9, title: 'Finals', paging })).toMatchObject([
    {
      bucketId: 'PLAYLIST.9',
      name: 'Finals',
      section: 'playlist',
      contentList: [],
      paging: { lastSeen: null, moreDataAvailable: false },
    },
  ]);
});

const programme = (id: number, startDate: number, title = 'Old'): EpgProgramme => ({
  id,
  startDate,
  endDate: startDate + 1,
  programme: title,
});

test('new programmes of an event replace stored ones, and an empty list removes all', () => {
  const held = [programme(1, 10), programme(2, 30)];
  // Both lists contain id 1 with start 10. Fresh programmes are placed before stored ones prior to
  // sorting, so the fresh one wins this tie.
  const fresh = [programme(3, 20), programme(1, 10, 'New')];
  expect(mergeProgrammingInfo(fresh, held)).toEqual([fresh[1], fresh[0], held[1]]);
  expect(mergeProgrammingInfo([], held)).toEqual([]);
});

test('a guide channel keeps its stored programmes when more are added', () => {
  const channel = (id: string, channelId: number) =>
    record({ id, type: 'EPG', channelId, programmes: [programme(1, NEW_YEAR + 1)] });
  const contents = new ContentMap().with({
    'EPG.3.17': channel('3.17', 17),
    'EPG.3.18': channel('3.18', 18),
  });
  // The last key has no stored item, so it must be missing from the result.
  const contentList = ['EPG.3.17', 'EPG.3.18', 'EPG.gone'];
  const buckets = { guide: { bucketId: 'guide', type: 'EPG' as const, contentList } };
  // The first programme has the stored id 1, so the stored one, starting 1 ms later, stays. The
  // second gets its start time as id and is added. Channel 18 has no entry and is returned
  // unchanged.
  const answer = { 17: [{ ...onAir, id: 1 }, onAir] };
  const updated = normalizeEPGProgrammeResponse({ buckets, contents }, answer, 'guide');
  const times = Object.entries(updated).map(([key, { programmes }]) => [
    key,
    programmes?.map(({ startDate }) => startDate - NEW_YEAR),
  ]);
  expect(times).toEqual([
    ['EPG.3.17', [0, 1]],
    ['EPG.3.18', [1]],
  ]);
});
