import { expect, test } from 'vitest';
import type { ContentItem } from '../../../lib/store/content/model';
import { groupVideosByDay } from '../../../lib/store/content/playback';
import { dateRows } from './dateRows';

const seen = (id: number, watchedAt?: Date) => ({ id, watchedAt: watchedAt?.getTime() });
const on = (day: number, hour = 12, minute = 0) => new Date(2026, 0, day, hour, minute);

test.each([
  [
    'a day goes on in further rows under its one date',
    [1, 2, 3, 4, 5].map((id) => seen(id, on(5, 20 - id))),
    [
      ['January 5', 1, 2, 3],
      ['', 4, 5],
    ],
  ],
  [
    'midnight on this set divides the days',
    [seen(1, on(4, 23, 50)), seen(2, on(5, 0, 10))],
    [
      ['January 5', 2],
      ['January 4', 1],
    ],
  ],
  [
    'what nobody dated goes last, without a date',
    [seen(1), seen(2, on(4)), seen(3), seen(4, on(5))],
    [
      ['January 5', 4],
      ['January 4', 2],
      ['', 1, 3],
    ],
  ],
])('%s', (_, videos, expected) => {
  const rows = dateRows(groupVideosByDay(videos as unknown as ContentItem[]), 3);
  const shown = rows.map(({ title, videos }) => [
    /\w+ \d+(?=..?, 2026)/.exec(title ?? '')?.[0] ?? '',
    ...videos.map(({ id }) => id),
  ]);
  expect(shown).toEqual(expected);
});
