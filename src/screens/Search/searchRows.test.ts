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
    { exid: 'films', type: 'VOD_VIDEO', contentList: [film], paging },
  ],
  paging,
});
const asked = SearchActions.fetchSearchRequest('night');
const found = (...ids: `VOD_VIDEO.${number}`[]) =>
  SearchActions.fetchSearchSuccess({
    query: 'night',
    results: [{ label: 'VOD', data: { ids, paging } }],
    data: { 'VOD_VIDEO.1': film },
  });
const failed = SearchActions.fetchSearchFailure('night');
const more = SearchActions.fetchSearchNextPageRequest({ query: 'night', page: 1 });

const popularFails = PopularActions.fetchPopularFailure();
const popularAsked = PopularActions.fetchPopularRequest();

const POPULAR = 'popularVods';
const OTHERS = `${POPULAR}-SEARCH_FALLBACK`;
const RESULT = 'search-VOD-bucket';

test.each<[string, AppAction[], string[], string?]>([
  ['the popular rows are on their way', [home], [], 'loading'],
  ['nothing is searched for', [home, popular(film)], [POPULAR]],
  ['the service has but one popular row', [onlyVideos], [POPULAR]],
  ['nothing is popular', [home, popular()], ['films-SEARCH_FALLBACK']],
  ['the popular rows fail', [home, popularFails], ['films-SEARCH_FALLBACK']],
  ['they are asked for again', [home, popularFails, popularAsked], ['films-SEARCH_FALLBACK']],
  ['Home has failed, too', [popularFails], [], 'failed'],
  ['only they are asked for again', [popularFails, popularAsked], [], 'loading'],
  ['there is nothing at all', [popular()], [], 'nothing'],
  ['a search runs', [popular(film), asked], [OTHERS], 'loading'],
  [
    'a search after another runs',
    [popular(film), asked, found('VOD_VIDEO.1'), asked],
    [OTHERS],
    'loading',
  ],
  ['something is found', [popular(film), asked, found('VOD_VIDEO.1')], [RESULT]],
  ['nothing is found', [popular(film), asked, found()], [OTHERS], 'nothing'],
  ['a search fails', [popular(film), asked, failed], [OTHERS], 'failed'],
  [
    'a search fails after another',
    [popular(film), asked, found('VOD_VIDEO.1'), asked, failed],
    [OTHERS],
    'failed',
  ],
  ['more of a row fails', [popular(film), asked, found('VOD_VIDEO.1'), more, failed], [RESULT]],
])('what the viewer sees when %s', (_, actions, rows, notice) => {
  const { dispatch, state } = storeForTest({
    reducers: { content: contentReducer, popular: popularReducer, search: searchReducer },
  });
  for (const action of actions) dispatch(action);
  const results = getResults(state());
  expect(results.rows.map(({ bucketId }) => bucketId)).toEqual(rows);
  expect(results.notice).toBe(notice);
});
