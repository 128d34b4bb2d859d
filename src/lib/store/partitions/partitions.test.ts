import { expect, test, vi } from 'vitest';
import type { Http } from '../../../foundation/http/Http';
import { DependencyManager } from '../core/DependencyManager';
import type { AppState } from '../slices';
import { storeForTest } from '../testing';
import { PartitionsActions } from './actions';
import { partitionsReducer } from './reducer';
import { PartitionsSelectors } from './selectors';
import { partitionsSagas } from './workflows';

const pageOf = <Item>(items: Item[], lastSeen = '') => ({
  items,
  pagingResponse: { lastSeen, moreDataAvailable: Boolean(lastSeen) },
});
const typeOf = (name: string, ...options: string[]) => ({
  name,
  mappingKey: name,
  options: pageOf(options.map((value) => ({ value }))),
});

/** A service that answers each call with the next of these; an error refuses the call. */
function storeWith(...answers: unknown[]) {
  const asked = vi.fn(async (..._call: unknown[]) => {
    const answer = answers.shift();
    if (answer instanceof Error) throw answer;
    return answer && { parsedData: answer };
  });
  DependencyManager.init({
    httpService: { baseUrl: '/v2', get: asked, put: asked } as unknown as Http,
    loggerService: { logMessage: async () => {} },
    realmService: { data: undefined },
  });
  const store = storeForTest({
    reducers: { partitions: partitionsReducer },
    workflows: partitionsSagas,
  });
  return { ...store, asked, partitions: () => store.state().partitions };
}

test('pages of partitions and of their options come together', async () => {
  const { dispatch, next, asked, partitions } = storeWith(
    pageOf([typeOf('teams', 'reds'), typeOf('sports', 'golf')], 'a b'),
    pageOf([typeOf('cities')]),
    pageOf([{ value: 'judo' }], 'judo'),
  );
  dispatch(PartitionsActions.fetchPartitionsRequest());
  await next(PartitionsActions.fetchPartitionsSuccess);
  dispatch(PartitionsActions.fetchPartitionsNextPageRequest({ lastSeen: 'a b' }));
  await next(PartitionsActions.fetchPartitionsNextPageSuccess);
  dispatch(
    PartitionsActions.fetchPartitionOptionsNextPageRequest({
      lastSeen: 'golf',
      partitionName: 'sports',
    }),
  );
  await next(PartitionsActions.fetchPartitionOptionsNextPageSuccess);

  expect(asked.mock.calls.map(([path]) => path)).toEqual([
    '/v4/partition',
    '/v4/partition',
    '/v4/partition/sports/options',
  ]);
  expect(
    partitions().data.map(({ name, options }) => [name, options.items.map(({ value }) => value)]),
  ).toEqual([
    ['teams', ['reds']],
    ['sports', ['golf', 'judo']],
    ['cities', []],
  ]);
  expect(partitions().data[1]?.options.pagingResponse.lastSeen).toBe('judo');
  expect(partitions()).toMatchObject({ hasFetched: true, isFetching: false });
});

test('what a page leaves out is an empty list', async () => {
  const half = { items: [{ name: 'teams', mappingKey: 'teams', options: null }] };
  const { dispatch, next, partitions } = storeWith(half, { items: null, pagingResponse: null });
  dispatch(PartitionsActions.fetchPartitionsRequest());
  await next(PartitionsActions.fetchPartitionsSuccess);
  dispatch(PartitionsActions.fetchPartitionsNextPageRequest({ lastSeen: 'a' }));
  await next(PartitionsActions.fetchPartitionsNextPageSuccess);
  expect(partitions().data.map(({ options }) => options.items)).toEqual([[]]);
  expect(partitions()).toMatchObject({ isFetching: false, pagingResponse: { lastSeen: '' } });
});

test('the new token goes to whoever changed the choice, and to nobody else', async () => {
  const { dispatch, next, asked, sent } = storeWith({ authorisationToken: 'secret' });
  const change = { partitionDataToAdd: { teams: ['reds'] }, partitionDataToDelete: {} };
  const callback = vi.fn();
  dispatch(PartitionsActions.updateUserPartitionsRequest({ ...change, callback }));
  await next(PartitionsActions.updateUserPartitionsSuccess);
  expect(asked).toHaveBeenCalledWith('/v4/partition', change, expect.anything());
  await vi.waitFor(() => expect(callback).toHaveBeenCalledExactlyOnceWith('secret'));
  expect(JSON.stringify(sent)).not.toContain('secret');
});

test.each([
  ['no answer', undefined],
  ['an answer without a token', {}],
])('%s to a changed choice is a failure, which the asker hears of', async (_, answer) => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { dispatch, next, partitions } = storeWith(answer);
  const callback = vi.fn();
  const change = { partitionDataToAdd: {}, partitionDataToDelete: {} };
  dispatch(PartitionsActions.updateUserPartitionsRequest({ ...change, callback }));
  const error = await next(PartitionsActions.updateUserPartitionsFailure);
  expect(partitions()).toMatchObject({ isUpdating: false, updatingError: error });
  await vi.waitFor(() => expect(callback).toHaveBeenCalledExactlyOnceWith());
});

test.each([
  ['the only choice', ['reds'], 'reds'],
  ['none of several', ['reds', 'golf'], undefined],
  ['none without a session', undefined, undefined],
])('a viewer’s key is %s', (_, clb, key) => {
  const state = { authentication: { session: { user: clb && { rpd: { clb } } } } };
  expect(PartitionsSelectors.getPartitionKey(state as unknown as AppState)).toBe(key);
});
