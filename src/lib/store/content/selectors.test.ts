import { expect, test, vi } from 'vitest';
import type { AppState } from '../slices';
import { ContentMap } from './ContentMap';
import { transformBucketToPlaylistInfo, transformEPGContentToVods } from './cardViews';
import { contentInitialState, sectionInitialState } from './initialState';
import type { ContentBucket, ContentItem, ContentState } from './model';
import { makeGetContentsByBucketId } from './rowById';
import { getScheduleSubSections } from './scheduleRows';
import { ContentSelectors } from './selectors';

const item = (id: number, fields: Partial<ContentItem> = {}): ContentItem => ({
  id,
  type: 'VOD',
  ...fields,
});
const bucket = (bucketId: string, type: ContentBucket['type'], ...contentList: string[]) => ({
  bucketId,
  type,
  contentList,
});

/** Returns a state in which the Home section contains these rows. */
function stateOf(buckets: ContentBucket[], items: ContentItem[], more: Partial<AppState> = {}) {
  const content: ContentState = {
    ...contentInitialState,
    buckets: Object.fromEntries(buckets.map((one) => [one.bucketId, one])),
    contents: new ContentMap().with(
      Object.fromEntries(items.map((one) => [`${one.type}.${one.id}`, one])),
    ),
    sections: {
      home: { ...sectionInitialState, bucketIds: ['gone', ...buckets.map((one) => one.bucketId)] },
    },
  };
  return { content, ...more } as AppState;
}

test('rows without stored items are left out of a section', () => {
  const state = stateOf(
    [bucket('A', 'VOD', 'VOD.1', 'VOD.9'), bucket('B', 'VOD', 'VOD.8')],
    [item(1)],
  );
  const rows = ContentSelectors.getSectionBucketsDenormalized(state, 'home');
  expect(rows).toMatchObject([{ bucketId: 'A', contentList: [{ id: 1 }] }]);
});

test.each<[ContentBucket['type'], number]>([
  ['EPG', 2],
  ['EPG_NOW_NEXT', 1],
])('with placeholders, the only row of the type %s has %d programmes', (type, count) => {
  const programmes = [{ id: 1, startDate: 10_000_000, endDate: 20_000_000 }];
  const channel = item(3, { type: 'EPG', programmes });
  const state = stateOf([bucket('A', type, 'EPG.3')], [channel]);
  const [row] = ContentSelectors.getSectionBucketsDenormalized(state, 'home', true);
  expect(row?.contentList[0]?.programmes).toHaveLength(count);
});

test('memoized selectors return the same list until the content changes', () => {
  const state = stateOf([bucket('A', 'VOD', 'VOD.1')], [item(1)]);
  const getRows = ContentSelectors.makeGetSectionBucketsDenormalized();
  const elsewhere = { ...state, overlay: { route: 'Pin' } } as unknown as AppState;
  expect(getRows(elsewhere, 'home')).toBe(getRows(state, 'home'));
  expect(getRows(state, 'home')).toEqual(
    ContentSelectors.getSectionBucketsDenormalized(state, 'home'),
  );
  expect(ContentSelectors.makeGetContent()(state, 1, 'VOD')).toBe(
    state.content?.contents.get('VOD.1'),
  );
});

test('the distance between rows is their average height', () => {
  const getDistance = ContentSelectors.makeGetTranslateYDistance();
  const rows = [bucket('A', 'VOD'), bucket('B', 'VOD'), bucket('C', 'VOD_PLAYLIST')];
  expect(getDistance(stateOf(rows, []), 'home', 100, 160)).toBe(120);
  const debug = vi.spyOn(console, 'debug').mockImplementation(() => {});
  expect(getDistance(stateOf(rows, []), 'home', 0, 160)).toBe(0);
  expect(debug).toHaveBeenCalledOnce();
});

test('each heading of the schedule belongs to the first row of its period', () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 4, 12) });
  const on = (day: number) => ({ startDate: new Date(2026, 2, day).getTime() });
  const items = [item(1, on(5)), item(2, on(6)), item(3, on(10))];
  const state = stateOf([], items);
  const rows = [
    bucket('A', 'LIVE', 'VOD.1'),
    bucket('B', 'LIVE', 'VOD.2'),
    { bucketId: 'C', contentList: items.slice(2) },
  ];
  expect(getScheduleSubSections(state, rows)).toEqual({
    A: { label: 'liveThisWeek' },
    C: { label: 'nextWeek' },
    '': { label: 'later' },
  });
  vi.useRealTimers();
});

test('a row can be read without one of its items', () => {
  const getRow = makeGetContentsByBucketId();
  const state = stateOf([bucket('A', 'VOD', 'VOD.1', 'VOD.2')], [item(1), item(2)]);
  expect(getRow(state, 'A', 1)?.contentList).toMatchObject([{ id: 2 }]);
  expect(getRow(state, 'elsewhere')).toBeNull();
});

test('playlists have their number of videos, and recordings have no duplicates', () => {
  const playlist = item(1, { videosCount: 0, vodCount: 12 });
  expect(transformBucketToPlaylistInfo(playlist)).toMatchObject({ count: 0, description: '' });
  const programmes = [5, 5, 7].map((vodId) => ({ vodId, duration: 1_800_000 }) as never);
  expect(transformEPGContentToVods(item(1, { programmes }))).toMatchObject([
    { id: 5, duration: 1800 },
    { id: 7 },
  ]);
});
