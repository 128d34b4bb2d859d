/*
 * Checks how the id of a search row decides its filter, its title and whether it counts as empty,
 * and which viewers get the realm's facet filters. The pure functions are called with small rows
 * made by hand. The last test sets the token claims instead, because the viewer's restrictions are
 * derived from them.
 */
import { expect, test, vi } from 'vitest';
import { $realm } from '../../foundation/realm/service';
import { $tokens } from '../../foundation/tokens';
import type { ContentItem } from '../../lib/store/content/model';
import { BucketType } from '../../lib/store/content/vocabulary';
import {
  getRealmFacetFilters,
  getSearchFilter,
  getSearchFilters,
  getSearchTitle,
  isEmptySearchBucket,
} from './searchFilters';

test('each search has five filters, and upcoming events are those after the current time', () => {
  vi.useFakeTimers({ now: 1000 });
  expect(getSearchFilters()).toEqual([
    { label: 'VOD', content: 'type:VOD_VIDEO' },
    { label: 'LIVE_NOW', content: 'type:LIVE_EVENT AND live:true' },
    { label: 'LIVE_UPCOMING', content: 'type:LIVE_EVENT AND startDate > 1000' },
    { label: 'PLAYLIST', content: 'type:VOD_PLAYLIST' },
    { label: 'series', content: 'type:VOD_SERIES' },
  ]);
  // The expression is built on each call, not once when the module loads, so the same row now
  // yields 2000 instead of 1000.
  vi.setSystemTime(2000);
  expect(getSearchFilter({ bucketId: 'search-LIVE_UPCOMING-bucket' })?.content).toBe(
    'type:LIVE_EVENT AND startDate > 2000',
  );
  vi.useRealTimers();
});

test.each([
  ['VOD', 'videos'],
  ['LIVE_NOW', 'liveNow'],
  ['LIVE_UPCOMING', 'upcoming'],
  ['PLAYLIST', 'playlists'],
  ['series', 'series'],
])('the row of %s has the title "%s"', (label, title) => {
  expect(getSearchTitle({ bucketId: `search-${label}-bucket` })).toBe(title);
});

// A missing count is treated like 0. One item with a count is enough to keep the row: `[{}, {
// vodCount: 2 }]` isn't empty.
test.each<[string, string, Partial<ContentItem>[], boolean]>([
  ['playlists without videos', 'PLAYLIST', [{ vodCount: 0 }, {}], true],
  ['playlists, one of them with videos', 'PLAYLIST', [{}, { vodCount: 2 }], false],
  ['series without seasons', 'series', [{ seasonsCount: 0 }], true],
  ['series with seasons', 'series', [{ seasonsCount: 1 }], false],
  ['videos', 'VOD', [{}], false],
  ['no videos', 'VOD', [], true],
])('a row of %s', (_, label, items, isEmpty) => {
  const contentList = items.map((item, id): ContentItem => ({ id, type: 'VOD', ...item }));
  const row = { bucketId: `search-${label}-bucket`, type: BucketType.DYNAMIC, contentList };
  expect(isEmptySearchBucket(row)).toBe(isEmpty);
});

test.each([
  ['with parental control', { par: true }, ['ratings.US:-TV-MA']],
  ['with the profile of a child', { pro: { id: 'm', tp: 'c' } }, ['ratings.US:-TV-MA']],
  ['without either', {}, []],
] as const)('the filters for a viewer %s', async (_, claims, facets) => {
  $tokens.claims = claims;
  // The realm has the same facets in all three cases, so the empty list for an unrestricted viewer
  // results from the claims and not from missing realm data.
  expect($realm.dataRaw.parentalRestrictionFacets).toEqual(['ratings.US:-TV-MA']);
  expect(await getRealmFacetFilters()).toEqual(facets);
});
