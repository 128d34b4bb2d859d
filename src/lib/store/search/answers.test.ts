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
  resolve: (answer: SearchAnswer) => void;
  reject: (error: Error) => void;
}
let asked: Pending[] = [];
beforeEach(() => {
  asked = [];
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.mocked(getSearch).mockImplementation(
    () => new Promise((resolve, reject) => asked.push({ resolve, reject })),
  );
});

const library = () => storeForTest({ reducers: { search: searchReducer }, workflows: searchSagas });
const settled = () => new Promise((resolve) => setImmediate(resolve));
const found = (id: number): SearchAnswer => ({
  hits: [{ id, type: 'VOD_VIDEO' }],
  page: 0,
  nbPages: 3,
});
async function answer(place: number, outcome: SearchAnswer | 'fails') {
  if (outcome === 'fails') asked[place]?.reject(new Error('Refused'));
  else asked[place]?.resolve(outcome);
  await settled();
}

const request = SearchActions.fetchSearchRequest;
const nextPage = SearchActions.fetchSearchNextPageRequest;
const listOf = (id: number) => [{ data: { ids: [`VOD_VIDEO.${id}`] } }];

test.each<[string, AppAction[], number, SearchAnswer | 'fails']>([
  ['answer', [request('old'), request('new')], 1, found(1)],
  ['failure', [request('old'), request('new')], 1, 'fails'],
  ['failure of the same text', [request('new'), request('new')], 1, 'fails'],
  ['page', [request('new'), nextPage({ query: 'old', page: 1 })], 0, found(1)],
])('an older %s does not touch the newest results', async (_, questions, newest, older) => {
  const { dispatch, state } = library();
  for (const question of questions) dispatch(question);
  await answer(newest, found(2));
  await answer(1 - newest, older);
  expect(state().search).toMatchObject({
    ...{ query: 'new', error: false, isFetching: false, isFetchingNext: false },
    results: listOf(2),
  });
});

test('what comes after the viewer has left the search is dropped', async () => {
  const { dispatch, state } = library();
  const before = state().search;
  dispatch(request('old'));
  dispatch(SearchActions.empty());
  await answer(0, found(1));
  expect(state().search).toEqual(before);
});

test('a failed search names the query, and nothing of the one before stands in for it', async () => {
  const { dispatch, sent, state } = library();
  dispatch(request('first'));
  await answer(0, found(1));
  dispatch(request({ query: 'second', filters: [{ label: 'VOD' }, { label: 'series' }] }));
  await answer(1, found(2));
  await answer(2, 'fails');
  expect(sent.at(-1)).toEqual(SearchActions.fetchSearchFailure('second'));
  expect(state().search).toMatchObject({ query: 'second', error: true, results: [] });
});
