import { expect, test, vi } from 'vitest';
import { SearchActions } from './actions';

const VIDEOS = { label: 'VOD', content: 'type:VOD_VIDEO' };
const SERIES = { label: 'series', content: 'type:VOD_SERIES' };

/** A client that came from the host of the demo service, whose index is opened once a run. */
async function library() {
  vi.resetModules();
  const { serviceForTest, storeForTest } = await import('../testing');
  const { contentReducer } = await import('../content/reducer');
  const { searchReducer } = await import('./reducer');
  const { SearchSelectors } = await import('./selectors');
  const { searchSagas } = await import('./workflows');
  const { $realm } = await import('../../../foundation/realm/service');
  const platform = await serviceForTest({ realmService: $realm });
  vi.stubGlobal('location', new URL(platform.demo.address));
  const store = storeForTest({
    reducers: { content: contentReducer, search: searchReducer },
    workflows: searchSagas,
  });
  const rows = () => SearchSelectors.getBuckets(store.state());
  return { ...platform, ...store, rows };
}

test('each filter gives a row of titles', async () => {
  const { dispatch, next, rows } = await library();
  dispatch(
    SearchActions.fetchSearchRequest({ query: 'the', filters: [VIDEOS, SERIES], locale: 'en-US' }),
  );
  await next(SearchActions.fetchSearchSuccess);
  expect(rows()).toMatchObject([
    { bucketId: 'search-VOD-bucket', name: 'VOD' },
    { bucketId: 'search-series-bucket', name: 'series' },
  ]);
  for (const [index, type] of ['VOD_VIDEO', 'VOD_SERIES'].entries()) {
    const items = rows()[index]?.contentList ?? [];
    expect(items.length).toBeGreaterThan(0);
    expect(items.filter((item) => item.type !== type || !item.title)).toEqual([]);
  }
});

test('a text alone is one search, and its next page follows the first', async () => {
  const { requestLog, dispatch, next, rows } = await library();
  dispatch(SearchActions.fetchSearchRequest('the'));
  await next(SearchActions.fetchSearchSuccess);
  expect(requestLog()).toHaveLength(1);
  const [first] = rows();
  expect(first).toMatchObject({ name: '', paging: { page: 0, moreDataAvailable: true } });

  dispatch(SearchActions.fetchSearchNextPageRequest({ query: 'the', page: 1 }));
  await next(SearchActions.fetchSearchNextPageSuccess);
  const [both] = rows();
  expect(both?.paging).toMatchObject({ page: 1 });
  const ids = both?.contentList.map(({ type, id }) => `${type}.${id}`) ?? [];
  expect(ids.length).toBeGreaterThan(first?.contentList.length ?? 0);
  expect(new Set(ids).size).toBe(ids.length);
});

test('the same question is asked anew, because what is live changes', async () => {
  const { requestLog, dispatch, next } = await library();
  for (const _ of [1, 2]) {
    dispatch(SearchActions.fetchSearchRequest('the'));
    await next(SearchActions.fetchSearchSuccess);
  }
  expect(requestLog()).toHaveLength(2);
});
