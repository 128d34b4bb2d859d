import { expect, test } from 'vitest';
import type { ContentItem } from '../../../lib/store/content/model';
import { groupVideosByDay } from '../../../lib/store/content/playback';
import { createDateRows } from './createDateRows';

const createVideo = (id: number, watchedAt?: Date) => ({ id, watchedAt: watchedAt?.getTime() });
const createDate = (day: number, hour = 12, minute = 0) => new Date(2026, 0, day, hour, minute);

test.each([
  [
    'only the first row of a day has a title',
    [1, 2, 3, 4, 5].map((id) => createVideo(id, createDate(5, 20 - id))),
    [
      ['January 5', 1, 2, 3],
      ['', 4, 5],
    ],
  ],
  [
    'a new day begins at midnight in the time zone of the device',
    [createVideo(1, createDate(4, 23, 50)), createVideo(2, createDate(5, 0, 10))],
    [
      ['January 5', 2],
      ['January 4', 1],
    ],
  ],
  [
    'videos without a date come last, without a title',
    [createVideo(1), createVideo(2, createDate(4)), createVideo(3), createVideo(4, createDate(5))],
    [
      ['January 5', 4],
      ['January 4', 2],
      ['', 1, 3],
    ],
  ],
])('%s', (_, videos, expected) => {
  const rows = createDateRows(groupVideosByDay(videos as unknown as ContentItem[]), 3);
  const shown = rows.map(({ title, videos }) => [
    /\w+ \d+(?=..?, 2026)/.exec(title ?? '')?.[0] ?? '',
    ...videos.map(({ id }) => id),
  ]);
  expect(shown).toEqual(expected);
});
