import { expect, test } from 'vitest';
import { type BucketAnswer, ContentActions } from '../../../lib/store/content/actions';
import type { ContentItem } from '../../../lib/store/content/model';
import { contentReducer } from '../../../lib/store/content/reducer';
import { storeForTest } from '../../../lib/store/testing';
import { isChannelRow, makeGetRows, withChannelRows } from './useSectionData';

const item = (id: number, type: ContentItem['type'] = 'VOD', title = ''): ContentItem => ({
  id,
  type,
  title,
});
const row = (exid: string, type: string, ...contentList: ContentItem[]): BucketAnswer => ({
  exid,
  type,
  contentList,
});

/** Creates a section with these rows. */
function page(...buckets: BucketAnswer[]) {
  const { dispatch, state } = storeForTest({ reducers: { content: contentReducer } });
  const paging = { lastSeen: 'x', moreDataAvailable: false };
  dispatch(ContentActions.fetchContentSuccess({ section: 'home', buckets, paging }));
  const getRows = makeGetRows();
  return { dispatch, rows: () => getRows(state(), 'home') };
}

test('a row remains the same object until its content changes', () => {
  const films = row('films', 'VOD_VIDEO', item(1), item(2));
  const { dispatch, rows } = page(films, row('series', 'SERIES', item(3, 'VOD_SERIES')));
  const before = rows();

  dispatch(ContentActions.fetchContentByIdSuccess(item(9)));
  expect(rows()).toBe(before);

  dispatch(ContentActions.fetchContentByIdSuccess(item(2, 'VOD', 'New title')));
  const [changed, same] = rows();
  expect(changed?.contentList).toEqual([before[0]?.contentList[0], expect.anything()]);
  expect(changed?.contentList[1]?.title).toBe('New title');
  expect(same).toBe(before[1]);

  dispatch(ContentActions.fetchContentNextPageRequest({ section: 'home', bucketId: 'films' }));
  const [loading] = rows();
  expect(loading?.isFetchingNext).toBe(true);
  expect(loading?.contentList).toBe(changed?.contentList);
});

test('a guide is replaced by its channels, each of which is a row', () => {
  const channels = [4, 5].map((id) => ({ ...item(id, 'EPG'), channelId: id }));
  const first = row('first', 'VOD_VIDEO', item(1));
  const now = row('now', 'EPG_NOW_NEXT', item(6, 'EPG'));
  const withGuide = page(first, row('guide', 'EPG', ...channels), now).rows();
  const shown = withChannelRows(withGuide);
  const names = shown.map((one) =>
    isChannelRow(one) ? `${one.bucketId} ${one.epgChannelNumber}` : one.bucketId,
  );
  expect(names).toEqual(['first', 'guide 1', 'guide 2', 'now']);
  expect(withChannelRows(withGuide)).toBe(shown);

  const withoutGuide = page(first, now).rows();
  expect(withChannelRows(withoutGuide)).toBe(withoutGuide);
});
