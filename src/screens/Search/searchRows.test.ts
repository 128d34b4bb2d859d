import { expect, test } from 'vitest';
import { ContentActions } from '../../lib/store/content/actions';
import type { ContentItem } from '../../lib/store/content/model';
import { contentReducer } from '../../lib/store/content/reducer';
import type { AppAction } from '../../lib/store/core/actions';
import { PopularActions } from '../../lib/store/popular/actions';
import { popularReducer } from '../../lib/store/popular/reducer';
import { SearchActions } from '../../lib/store/search/actions';
import { searchReducer } from '../../lib/store/search/reducer';
import { storeForTest } from '../../lib/store/testing';
import { getResults } from './searchRows';

const film: ContentItem = { id: 1, type: 'VOD_VIDEO' };
const playlistWithoutVideos: ContentItem = { id: 2, type: 'VOD_PLAYLIST', vodCount: 0 };
const page = { page: 1, totalPages: 1 };
const popular = (...vods: ContentItem[]) =>
  PopularActions.fetchPopularSuccess({
    popularEvents: { ...page, events: [] },
    popularVods: { ...page, vods },
  });
const onlyVideos = PopularActions.fetchPopularSuccess({
  popularEvents: null,
  popularVods: { ...page, vods: [film] },
});
const paging = { lastSeen: null, moreDataAvailable: false };
const home = ContentActions.fetchContentSuccess({
  section: 'home',
  buckets: [
    { exid: 'events', type: 'LIVE', contentList: [film], paging },
    { exid: 'begun', type: 'VOD_RESUME', contentList: [film], paging },
    { exid: 'playlists', type: 'VOD_PLAYLIST', contentList: [playlistWithoutVideos], paging },
    { exid: 'films', type: 'VOD_VIDEO', contentList: [film], paging },
  ],
  paging,
});
const searchRequested = SearchActions.fetchSearchRequest('night');
const searchSucceeded = (...ids: `VOD_VIDEO.${number}`[]) =>
  SearchActions.fetchSearchSuccess({
    query: 'night',
    results: [{ label: 'VOD', data: { ids, paging } }],
    data: { 'VOD_VIDEO.1': film },
  });
const searchFailed = SearchActions.fetchSearchFailure('night');
const nextPageRequested = SearchActions.fetchSearchNextPageRequest({ query: 'night', page: 1 });

const popularFailed = PopularActions.fetchPopularFailure();
const popularRequested = PopularActions.fetchPopularRequest();

const POPULAR = 'popularVods';
const FALLBACK = `${POPULAR}-SEARCH_FALLBACK`;
const RESULT = 'search-VOD-bucket';

test.each<[string, AppAction[], string[], string?]>([
  ['the popular rows are loading', [home], [], 'loading'],
  ['the search field is empty', [home, popular(film)], [POPULAR]],
  ['the service has only one popular row', [onlyVideos], [POPULAR]],
  ['nothing is popular', [home, popular()], ['films-SEARCH_FALLBACK']],
  ['the popular rows fail', [home, popularFailed], ['films-SEARCH_FALLBACK']],
  [
    'the failed popular rows are requested again',
    [home, popularFailed, popularRequested],
    ['films-SEARCH_FALLBACK'],
  ],
  ['the popular rows fail without Home', [popularFailed], [], 'failed'],
  [
    'the popular rows are requested again without Home',
    [popularFailed, popularRequested],
    [],
    'loading',
  ],
  ['there are no rows', [popular()], [], 'nothing'],
  ['a search runs', [popular(film), searchRequested], [FALLBACK], 'loading'],
  [
    'a second search runs',
    [popular(film), searchRequested, searchSucceeded('VOD_VIDEO.1'), searchRequested],
    [FALLBACK],
    'loading',
  ],
  [
    'a search has results',
    [popular(film), searchRequested, searchSucceeded('VOD_VIDEO.1')],
    [RESULT],
  ],
  [
    'a search has no results',
    [popular(film), searchRequested, searchSucceeded()],
    [FALLBACK],
    'nothing',
  ],
  ['a search fails', [popular(film), searchRequested, searchFailed], [FALLBACK], 'failed'],
  [
    'a second search fails',
    [popular(film), searchRequested, searchSucceeded('VOD_VIDEO.1'), searchRequested, searchFailed],
    [FALLBACK],
    'failed',
  ],
  [
    'the next page of a row fails',
    [
      popular(film),
      searchRequested,
      searchSucceeded('VOD_VIDEO.1'),
      nextPageRequested,
      searchFailed,
    ],
    [RESULT],
  ],
])('the displayed rows and the notice when %s', (_, actions, rows, notice) => {
  const { dispatch, state } = storeForTest({
    reducers: { content: contentReducer, popular: popularReducer, search: searchReducer },
  });
  for (const action of actions) dispatch(action);
  const results = getResults(state());
  expect(results.rows.map(({ bucketId }) => bucketId)).toEqual(rows);
  expect(results.notice).toBe(notice);
});

test('cards of series have no texts, because their pictures contain the titles', () => {
  const { dispatch, state } = storeForTest({
    reducers: { content: contentReducer, search: searchReducer },
  });
  dispatch(searchRequested);
  const results = ['VOD', 'series'].map((label) => ({
    label,
    data: { ids: ['VOD_VIDEO.1' as const], paging },
  }));
  const data = { 'VOD_VIDEO.1': { ...film, seasonsCount: 1 } };
  dispatch(SearchActions.fetchSearchSuccess({ query: 'night', results, data }));
  const { rows } = getResults(state());
  expect(rows.map(({ rowTypeData }) => rowTypeData?.hideMetadata)).toEqual([false, true]);
});
