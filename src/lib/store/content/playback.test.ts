import { expect, test } from 'vitest';
import type { ContentItem } from './model';
import { getIsUpcomingEvent, getVideoPlaybackState, groupVideosByDay } from './playback';

test.each<[Partial<ContentItem>, string]>([
  [{ type: 'VOD', duration: 600, watchProgress: 0 }, 'vod'],
  [{ type: 'VOD', duration: 600, watchProgress: 10 }, 'vod_started'],
  [{ type: 'VOD', duration: 600, watchProgress: 600 }, 'vod_ended'],
  [{ type: 'VOD' }, 'vod_ended'],
  [{ type: 'LIVE_EVENT', live: true }, 'live_started'],
  [{ type: 'LIVE_EVENT' }, 'live_upcoming'],
  [{ type: 'LIVE_EVENT', live: true, accessLevel: 'DENIED' }, 'locked'],
  [{ type: 'PLAYLIST' }, 'vod'],
])('the playback state of %o is %s', (item, state) => {
  expect(getVideoPlaybackState(item as ContentItem)).toBe(state);
});

test.each([
  ['LIVE_EVENT', false, 1, true],
  ['LIVE_EVENT', false, -1, false],
  ['LIVE_EVENT', true, 1, false],
  ['LIVE', undefined, undefined, true],
  ['VOD', false, 1, false],
])(
  'a title of type %s (live: %s) that starts in %s hours is upcoming: %s',
  (type, live, hours, expected) => {
    const start = hours && Date.now() + hours * 3_600_000;
    expect(getIsUpcomingEvent(type, live, start)).toBe(expected);
  },
);

test('watched videos are grouped by day, with the latest day and video first', () => {
  const seen = (id: number, ...when: [day: number, hour: number] | []) =>
    ({ id, watchedAt: when.length && new Date(2026, 0, ...when).getTime() }) as ContentItem;
  const groups = groupVideosByDay([seen(1, 4, 9), seen(2, 5, 1), seen(3, 4, 23)]);
  expect(groups.map(({ videos }) => videos.map(({ id }) => id))).toEqual([[2], [3, 1]]);
  expect(groups[0]?.timestamp).toBe(new Date(2026, 0, 5).getTime());
  const mixed = groupVideosByDay([seen(1, 4, 9), seen(2), seen(3, 5, 1), seen(4)]);
  expect(mixed.map(({ videos: [video] }) => video?.id)).toEqual([3, 1, 2, 4]);
});
