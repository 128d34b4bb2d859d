import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { PopularActions, PopularTypes } from '../../lib/store/popular/actions';
import { popularReducer } from '../../lib/store/popular/reducer';
import { SearchActions } from '../../lib/store/search/actions';
import { searchReducer } from '../../lib/store/search/reducer';
import { fetchMoreResults, search } from './searchRequests';
import { createTyping } from './typing';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** The store without its workflows, and the texts that it was asked for. */
function newStore() {
  const store = createClientStore();
  store.injectReducer('search', searchReducer);
  store.injectReducer('popular', popularReducer);
  const asked: unknown[] = [];
  const { dispatch } = store;
  vi.spyOn(store, 'dispatch').mockImplementation((action) => {
    const { type, payload } = action as { type: string; payload?: object };
    if (type.endsWith('_REQUEST')) asked.push(payload);
    return dispatch(action);
  });
  return { store, asked };
}
const track = vi.fn();

test.each<[string, [text: string, wait: number][], string[]]>([
  [
    'a word is one search, a second after its last letter',
    [
      ['b', 900],
      ['bo', 900],
      ['box', 1000],
    ],
    ['box'],
  ],
  ['nothing is searched for before', [['box', 999]], []],
  [
    'a text that is back where it was is no new one',
    [
      ['box', 1000],
      ['boxe', 500],
      ['box', 1000],
    ],
    ['box'],
  ],
  [
    'blanks around a text do not count',
    [
      [' ', 1000],
      [' box ', 1000],
      ['box', 1000],
    ],
    ['box'],
  ],
  [
    'an empty field ends the search',
    [
      ['box', 1000],
      ['', 1000],
    ],
    ['box', ''],
  ],
])('%s', async (_, typed, searched) => {
  const { asked } = newStore();
  const { type } = createTyping((text) => search(text, track));
  for (const [text, wait] of typed) {
    type(text);
    await vi.advanceTimersByTimeAsync(wait);
  }
  expect(asked).toEqual(searched.map((query) => expect.objectContaining({ query })));
});

test('who says that the text is whole need not wait, and is asked for once', async () => {
  const { asked } = newStore();
  const { type, finish } = createTyping((text) => search(text, track));
  type('box');
  finish('box');
  await vi.advanceTimersByTimeAsync(0);
  expect(asked).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(2000);
  expect(asked).toHaveLength(1);
});

test('a text can be searched for again after a failure', async () => {
  const { store, asked } = newStore();
  await search('box', track);
  store.dispatch(SearchActions.fetchSearchFailure('box'));
  await search('box', track);
  expect(asked).toHaveLength(2);
});

test('an empty field asks again for what is popular, once that has failed', async () => {
  const { store, asked } = newStore();
  await search('', track);
  expect(asked).toHaveLength(0);
  store.dispatch(PopularActions.fetchPopularFailure());
  await search('', track);
  await search('', track);
  expect(asked).toHaveLength(1);
});

test('a row of results goes on where it ends, with its own filter', async () => {
  const { store, asked } = newStore();
  await search('box', track);
  const paging = { page: 1, moreDataAvailable: true, lastSeen: null };
  const results = [{ label: 'series', data: { ids: [], paging } }];
  store.dispatch(SearchActions.fetchSearchSuccess({ query: 'box', results, data: {} }));
  await fetchMoreResults('search-series-bucket');
  const filter = { label: 'series', content: 'type:VOD_SERIES' };
  expect(asked.at(-1)).toMatchObject({ query: 'box', page: 2, filter, facetFilters: [] });
});

test('a page of a popular row is asked for once at a time, also after a failure', async () => {
  const { store, asked } = newStore();
  const fetchMore = () => fetchMoreResults(PopularTypes.POPULAR_VODS);
  await fetchMore();
  await fetchMore();
  expect(asked).toEqual([{ bucketId: 'popularVods', p: 1 }]);
  store.dispatch(PopularActions.fetchPopularFailure());
  await fetchMore();
  expect(asked).toHaveLength(2);
});
