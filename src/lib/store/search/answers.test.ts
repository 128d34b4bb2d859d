import { beforeEach, expect, test, vi } from 'vitest';
import type { AppAction } from '../core/actions';
import { storeForTest } from '../testing';
import { SearchActions } from './actions';
import { getSearch } from './hostedSearch';
import { searchReducer } from './reducer';
import type { SearchAnswer } from './transformer';
import { searchSagas } from './workflows';

vi.mock('./hostedSearch', () => ({ getSearch: vi.fn() }));

interface Pending {
  resolve: (respond: SearchAnswer) => void;
  reject: (error: Error) => void;
}
let pendingSearches: Pending[] = [];
beforeEach(() => {
  pendingSearches = [];
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.mocked(getSearch).mockImplementation(
    () => new Promise((resolve, reject) => pendingSearches.push({ resolve, reject })),
  );
});

const createSearchStore = () =>
  storeForTest({ reducers: { search: searchReducer }, workflows: searchSagas });
const settled = () => new Promise((resolve) => setImmediate(resolve));
const createResponse = (id: number): SearchAnswer => ({
  hits: [{ id, type: 'VOD_VIDEO' }],
  page: 0,
  nbPages: 3,
});
async function respond(index: number, outcome: SearchAnswer | 'fails') {
  if (outcome === 'fails') pendingSearches[index]?.reject(new Error('Refused'));
  else pendingSearches[index]?.resolve(outcome);
  await settled();
}

const request = SearchActions.fetchSearchRequest;
const nextPage = SearchActions.fetchSearchNextPageRequest;
const listOf = (id: number) => [{ data: { ids: [`VOD_VIDEO.${id}`] } }];

test.each<[string, AppAction[], number, SearchAnswer | 'fails']>([
  ['response', [request('old'), request('new')], 1, createResponse(1)],
  ['failure', [request('old'), request('new')], 1, 'fails'],
  ['failure of the same query', [request('new'), request('new')], 1, 'fails'],
  ['page', [request('new'), nextPage({ query: 'old', page: 1 })], 0, createResponse(1)],
])('an older %s does not change the latest results', async (_, actions, newest, older) => {
  const { dispatch, state } = createSearchStore();
  for (const action of actions) dispatch(action);
  await respond(newest, createResponse(2));
  await respond(1 - newest, older);
  expect(state().search).toMatchObject({
    ...{ query: 'new', error: false, isFetching: false, isFetchingNext: false },
    results: listOf(2),
  });
});

test('a response is ignored after the viewer has left the search', async () => {
  const { dispatch, state } = createSearchStore();
  const before = state().search;
  dispatch(request('old'));
  dispatch(SearchActions.empty());
  await respond(0, createResponse(1));
  expect(state().search).toEqual(before);
});

test('a failed search stores its query and removes the previous results', async () => {
  const { dispatch, sent, state } = createSearchStore();
  dispatch(request('first'));
  await respond(0, createResponse(1));
  dispatch(request({ query: 'second', filters: [{ label: 'VOD' }, { label: 'series' }] }));
  await respond(1, createResponse(2));
  await respond(2, 'fails');
  expect(sent.at(-1)).toEqual(SearchActions.fetchSearchFailure('second'));
  expect(state().search).toMatchObject({ query: 'second', error: true, results: [] });
});
