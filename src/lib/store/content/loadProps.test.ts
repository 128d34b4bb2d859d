import { expect, test } from 'vitest';
import { epgChannelTransform, isBucketEPGType } from './loadProps';
import type { ContentItem } from './model';
import type { Row } from './selectors';

const channel = (id: number, more = {}) => ({ id, type: 'EPG', ...more }) as ContentItem;
const guide = (type: string, ...contentList: ContentItem[]) =>
  ({ bucketId: 'guide', type, contentList }) as Row;

test.each([
  ['a guide with channels', guide('EPG', channel(1)), true],
  ['a guide without channels', guide('EPG'), false],
  ['a row of current and next programmes', guide('EPG_NOW_NEXT', channel(1)), false],
  ['a row of videos', guide('VOD', channel(1)), false],
])('only a guide with channels is treated as one: %s', (_, row, expected) => {
  expect(isBucketEPGType(row)).toBe(expected);
});

test('channels contain their position in the guide, which their own fields can override', () => {
  const place = { epgChannelsCount: 2, bucketId: 'guide' };
  expect(epgChannelTransform(guide('EPG', channel(7), channel(8, { showHeader: true })))).toEqual([
    { ...place, id: 7, type: 'EPG', epgChannelNumber: 1, showHeader: true, showFooter: false },
    { ...place, id: 8, type: 'EPG', epgChannelNumber: 2, showHeader: true, showFooter: true },
  ]);
  expect(epgChannelTransform(guide('EPG', channel(7)))).toMatchObject([
    { epgChannelNumber: 1, epgChannelsCount: 1, showHeader: true, showFooter: true },
  ]);
});

test('a channel keeps its object while others change', () => {
  const [first, ...others] = [channel(7), channel(8), channel(9)] as const;
  const [, ...before] = epgChannelTransform(guide('EPG', first, ...others));
  const [changed, ...after] = epgChannelTransform(
    guide('EPG', channel(7, { title: 'New' }), ...others),
  );
  expect(changed?.title).toBe('New');
  expect(after.map((row, index) => row === before[index])).toEqual([true, true]);
});
