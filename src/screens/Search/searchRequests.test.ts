/*
 * Checks which requests the search screen sends while the viewer types, submits, retries or pages
 * through rows. The tests run the real functions against a store with the real reducers and a fake
 * clock. As no saga answers a request, each test dispatches the success or failure that it needs,
 * and the recorded payloads show what was sent.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { PopularActions, PopularTypes } from '../../lib/store/popular/actions';
import { popularReducer } from '../../lib/store/popular/reducer';
import { SearchActions } from '../../lib/store/search/actions';
import { searchReducer } from '../../lib/store/search/reducer';
import { fetchMoreResults, search } from './searchRequests';
import { createTypingDebouncer } from './typing';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Creates a store without sagas and records the payloads of all requests. */
function createStore() {
  const store = createClientStore();
  store.injectReducer('search', searchReducer);
  store.injectReducer('popular', popularReducer);
  const requests: unknown[] = [];
  // Keep the real function before the spy replaces it. Calling `store.dispatch` inside the mock
  // would call the mock again without end.
  const { dispatch } = store;
  vi.spyOn(store, 'dispatch').mockImplementation((action) => {
    const { type, payload } = action as { type: string; payload?: object };
    // Record only requests, but pass every action on: the reducers must update the state by which
    // later calls detect a duplicate.
    if (type.endsWith('_REQUEST')) requests.push(payload);
    return dispatch(action);
  });
  return { store, requests };
}
const track = vi.fn();

// Each pair is a text and the milliseconds until the next change. In the first case 2800 ms pass
// in total, but every change restarts the delay, so only 'box' waits the full 1000. A single space
// is trimmed to an empty query, which a new store already has, so it sends nothing.
test.each<[string, [text: string, wait: number][], string[]]>([
  [
    'a word is searched for once, a second after its last character',
    [
      ['b', 900],
      ['bo', 900],
      ['box', 1000],
    ],
    ['box'],
  ],
  ['no search starts before that second has passed', [['box', 999]], []],
  [
    'a text that is changed and restored is not searched for again',
    [
      ['box', 1000],
      ['boxe', 500],
      ['box', 1000],
    ],
    ['box'],
  ],
  [
    'spaces around a text are ignored',
    [
      [' ', 1000],
      [' box ', 1000],
      ['box', 1000],
    ],
    ['box'],
  ],
  [
    'an empty field clears the search',
    [
      ['box', 1000],
      ['', 1000],
    ],
    ['box', ''],
  ],
])('%s', async (_, typed, searched) => {
  const { requests } = createStore();
  const { handleChange } = createTypingDebouncer((text) => search(text, track));
  for (const [text, wait] of typed) {
    handleChange(text);
    // Use the async variant: `search` awaits the facet filters before it dispatches, so promises
    // have to settle as well as timers.
    await vi.advanceTimersByTimeAsync(wait);
  }
  expect(requests).toEqual(searched.map((query) => expect.objectContaining({ query })));
});

test('a submitted text is searched for immediately, and only once', async () => {
  const { requests } = createStore();
  const { handleChange, handleSubmit } = createTypingDebouncer((text) => search(text, track));
  handleChange('box');
  handleSubmit('box');
  await vi.advanceTimersByTimeAsync(0);
  expect(requests).toHaveLength(1);
  // Wait longer than the typing delay, to show that the earlier change doesn't cause a second
  // search.
  await vi.advanceTimersByTimeAsync(2000);
  expect(requests).toHaveLength(1);
});

test('a text can be searched for again after a failure', async () => {
  const { store, requests } = createStore();
  await search('box', track);
  // Without this failure, the second search would return early, because the store already has the
  // query 'box'.
  store.dispatch(SearchActions.fetchSearchFailure('box'));
  await search('box', track);
  expect(requests).toHaveLength(2);
});

test('an empty field reloads popular titles that failed to load', async () => {
  const { store, requests } = createStore();
  await search('', track);
  expect(requests).toHaveLength(0);
  store.dispatch(PopularActions.fetchPopularFailure());
  // The first call requests the popular titles again. The second finds that request pending and
  // sends nothing, so the total is 1.
  await search('', track);
  await search('', track);
  expect(requests).toHaveLength(1);
});

test('a row of results requests its next page with its own filter', async () => {
  const { store, requests } = createStore();
  await search('box', track);
  const paging = { page: 1, moreDataAvailable: true, lastSeen: null };
  const results = [{ label: 'series', data: { ids: [], paging } }];
  store.dispatch(SearchActions.fetchSearchSuccess({ query: 'box', results, data: {} }));
  // The row id leads to the label 'series', whose stored page is 1, so page 2 is requested.
  await fetchMoreResults('search-series-bucket');
  const filter = { label: 'series', content: 'type:VOD_SERIES' };
  expect(requests.at(-1)).toMatchObject({ query: 'box', page: 2, filter, facetFilters: [] });
});

test('a page of popular titles is not requested twice at once, and again after a failure', async () => {
  const { store, requests } = createStore();
  const fetchMore = () => fetchMoreResults(PopularTypes.POPULAR_VODS);
  await fetchMore();
  await fetchMore();
  // No page has been loaded yet, so the number is 0 + 1. The second call finds the first still
  // pending and returns.
  expect(requests).toEqual([{ bucketId: 'popularVods', p: 1 }]);
  store.dispatch(PopularActions.fetchPopularFailure());
  await fetchMore();
  expect(requests).toHaveLength(2);
});
