import { expect, test, vi } from 'vitest';
import { SearchActions } from './actions';

const VIDEOS = { label: 'VOD', content: 'type:VOD_VIDEO' };
const SERIES = { label: 'series', content: 'type:VOD_SERIES' };

/**
 * Creates a store for the search, connected to the demo service. Loads all modules again, because the
 * search module keeps the address of the first demo service.
 */
async function createSearchStore() {
  vi.resetModules();
  const { serviceForTest, storeForTest } = await import('../testing');
  const { contentReducer } = await import('../content/reducer');
  const { searchReducer } = await import('./reducer');
  const { SearchSelectors } = await import('./selectors');
  const { searchSagas } = await import('./workflows');
  const { $realm } = await import('../../../foundation/realm/service');
  const service = await serviceForTest({ realmService: $realm });
  vi.stubGlobal('location', new URL(service.demo.address));
  const store = storeForTest({
    reducers: { content: contentReducer, search: searchReducer },
    workflows: searchSagas,
  });
  const rows = () => SearchSelectors.getBuckets(store.state());
  return { ...service, ...store, rows };
}

test('each filter results in a row of titles', async () => {
  const { dispatch, next, rows } = await createSearchStore();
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

test('a query without filters sends one request, and its next page is added to the first', async () => {
  const { requestLog, dispatch, next, rows } = await createSearchStore();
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

test('a repeated query sends a new request, because live events change', async () => {
  const { requestLog, dispatch, next } = await createSearchStore();
  for (const _ of [1, 2]) {
    dispatch(SearchActions.fetchSearchRequest('the'));
    await next(SearchActions.fetchSearchSuccess);
  }
  expect(requestLog()).toHaveLength(2);
});
