/*
 * Checks how `rowTitle` picks the heading of a row: a title that is exactly a date becomes a
 * written-out day, and other text stays as it is. The English locale is loaded before each test
 * because the expected day is in English.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loadLocale } from '../../localisation/dateLocales';
import { rowTitle } from './rowTitle';

beforeEach(() => loadLocale('en_GB'));

const titleOf = (name?: string, title?: string) =>
  rowTitle({ bucketId: 'A', type: 'LIVE', contentList: [], name, rowTypeData: { title } });

// Read as midnight UTC, this date would still be 28 March in Los Angeles. In Berlin, the clocks
// change on that very day.
test.each(['America/Los_Angeles', 'UTC', 'Europe/Berlin', 'Pacific/Auckland'])(
  'a row that is named after a day reads the same in %s, also when the clocks change',
  (zone) => {
    vi.stubEnv('TZ', zone);
    expect(titleOf('2026-03-29')).toBe('SUNDAY, 29 MARCH 2026');
    vi.unstubAllEnvs();
  },
);

// `2026-13-29` has the shape of a date, so it gets past the pattern and is returned only by the
// final fallback to the title.
test.each([
  ['its own title', 'films', 'New films', 'New films'],
  ['its name without one', 'films', undefined, 'films'],
  ['more than a day', '2026-03-29 live', undefined, '2026-03-29 live'],
  ['no day of any year', '2026-13-29', undefined, '2026-13-29'],
  ['nothing', undefined, undefined, ''],
])('a row is called as the service says: %s', (_, name, title, expected) => {
  expect(titleOf(name, title)).toBe(expected);
});
