import { beforeEach, expect, test, vi } from 'vitest';
import { loadLocale } from '../../localisation/dateLocales';
import { getRowTitle } from './getRowTitle';

beforeEach(() => loadLocale('en_GB'));

const titleOf = (name?: string, title?: string) =>
  getRowTitle({ bucketId: 'A', type: 'LIVE', contentList: [], name, rowTypeData: { title } });

test.each(['America/Los_Angeles', 'UTC', 'Europe/Berlin', 'Pacific/Auckland'])(
  'a row that is named after a day has the same title in %s, also on the day of a clock change',
  (zone) => {
    vi.stubEnv('TZ', zone);
    expect(titleOf('2026-03-29')).toBe('SUNDAY, 29 MARCH 2026');
    vi.unstubAllEnvs();
  },
);

test.each([
  ['its own title', 'films', 'New films', 'New films'],
  ['its name, if it has no title', 'films', undefined, 'films'],
  ['a name that contains a date and other words', '2026-03-29 live', undefined, '2026-03-29 live'],
  ['an invalid date', '2026-13-29', undefined, '2026-13-29'],
  ['an empty title without a name', undefined, undefined, ''],
])('the title of a row is %s', (_, name, title, expected) => {
  expect(titleOf(name, title)).toBe(expected);
});
