/*
 * Tests the workflows, reducers and selectors of the popular rows together, from a dispatched
 * request to the row that a selector returns. `createPopularStore` waits for the first load, so
 * each test starts with both rows loaded. The tests then check that load, a further page of one
 * row and a failed reload.
 */
import { expect, test, vi } from 'vitest';
import { contentReducer } from '../content/reducer';
import { serviceForTest, storeForTest } from '../testing';
import { PopularActions, PopularTypes } from './actions';
import { popularReducer } from './reducer';
import { PopularSelectors } from './selectors';
import { popularSagas } from './workflows';

const { POPULAR_EVENTS, POPULAR_VODS } = PopularTypes;

/**
 * The content reducer is needed too: the popular slice holds only keys, and the selectors look up
 * the items in the content slice.
 */
async function createPopularStore() {
  const service = await serviceForTest();
  const store = storeForTest({
    reducers: { content: contentReducer, popular: popularReducer },
    workflows: popularSagas,
  });
  // These are functions so that each call reads the current state.
  const videos = () => PopularSelectors.getVodsState(store.state());
  const events = () => PopularSelectors.getEventsState(store.state());
  store.dispatch(PopularActions.fetchPopularRequest());
  await store.next(PopularActions.fetchPopularSuccess);
  return { ...service, ...store, events, videos };
}

test('one request loads a row of events and a row of videos', async () => {
  const { requestLog, events, videos } = await createPopularStore();
  expect(requestLog()).toEqual(['GET /api/v2/popular']);
  expect(events()).toMatchObject({ bucketId: POPULAR_EVENTS, type: 'LIVE', isFetching: false });
  expect(videos()).toMatchObject({ bucketId: POPULAR_VODS, type: 'VOD', isFetching: false });
  expect(events().contentList.length).toBeGreaterThan(0);
  expect(videos().contentList.length).toBeGreaterThan(0);
});

test('a further page of one row does not change the other row', async () => {
  const { requestLog, dispatch, events, next, videos } = await createPopularStore();
  const before = { events: events(), videos: videos() };
  dispatch(PopularActions.fetchPopularNextPageRequest({ bucketId: POPULAR_VODS, p: 2 }));
  // The reducer sets the flag during the dispatch, so it can be checked before the response
  // arrives.
  expect([events().isFetchingNext, videos().isFetchingNext]).toEqual([false, true]);
  await next(PopularActions.fetchPopularNextPageSuccess);
  expect(requestLog().at(-1)).toBe('GET /api/v2/popular/vods?bucketId=popularVods&p=2');
  expect(events()).toEqual(before.events);
  expect(videos()).toMatchObject({ isFetchingNext: false, paging: { page: 2 } });
  // The items that were loaded before must stay in front, in the same order.
  expect(videos().contentList.slice(0, before.videos.contentList.length)).toEqual(
    before.videos.contentList,
  );
  expect(videos().contentList.length).toBeGreaterThan(before.videos.contentList.length);
});

test('the rows stay in the store after a failed request', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo, dispatch, next, videos } = await createPopularStore();
  const { ids } = videos();
  // Added after the first load, so only the second request fails and there are ids to keep.
  demo.world.faults.add({ path: '/api/*', status: 503 });
  dispatch(PopularActions.fetchPopularRequest());
  expect(videos().isFetching).toBe(true);
  await next(PopularActions.fetchPopularFailure);
  expect(videos()).toMatchObject({ ids, error: true, isFetching: false });
});
