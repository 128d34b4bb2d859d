/*
 * Tests the partitions' reducer, sagas and selectors with a fake HTTP service. `createStore` takes
 * the responses in the order in which the requests will consume them, so each test must list them
 * in the order of its dispatches. The tests then wait for the resulting action and check the
 * state, the requests sent or the callback.
 */
import { expect, test, vi } from 'vitest';
import type { Http } from '../../../foundation/http/Http';
import { DependencyManager } from '../core/DependencyManager';
import type { AppState } from '../slices';
import { storeForTest } from '../testing';
import { PartitionsActions } from './actions';
import { partitionsReducer } from './reducer';
import { PartitionsSelectors } from './selectors';
import { partitionsSagas } from './workflows';

/**
 * A cursor implies that more data is available, so a page without `lastSeen` is the last one.
 */
const createPage = <Item>(items: Item[], lastSeen = '') => ({
  items,
  pagingResponse: { lastSeen, moreDataAvailable: Boolean(lastSeen) },
});
/**
 * Uses the name as the mapping key too. The test of changed selections builds its own partition,
 * where the two differ.
 */
const createPartition = (name: string, ...options: string[]) => ({
  name,
  mappingKey: name,
  options: createPage(options.map((value) => ({ value }))),
});

/**
 * Creates a store whose requests receive these responses, one after another. A request fails if its
 * response is an `Error`.
 */
function createStore(...answers: unknown[]) {
  // The unused rest parameter gives `mock.calls` a type from which tests can read the arguments.
  const sendRequest = vi.fn(async (..._call: unknown[]) => {
    const answer = answers.shift();
    if (answer instanceof Error) throw answer;
    // An undefined answer stays undefined and stands for an empty response, whereas `{}` becomes a
    // response with empty data. Requests beyond the listed answers also get undefined.
    return answer && { parsedData: answer };
  });
  // `get` and `put` share one mock, so reads and updates take their answers from the same queue.
  DependencyManager.init({
    httpService: { baseUrl: '/v2', get: sendRequest, put: sendRequest } as unknown as Http,
    loggerService: { logMessage: async () => {} },
    realmService: { data: undefined },
  });
  const store = storeForTest({
    reducers: { partitions: partitionsReducer },
    workflows: partitionsSagas,
  });
  // `partitions` is a function because the state is replaced on changes. Each call reads the
  // current one.
  return { ...store, sendRequest, partitions: () => store.state().partitions };
}

test('further partitions and options are added to the loaded ones', async () => {
  const { dispatch, next, sendRequest, partitions } = createStore(
    createPage([createPartition('teams', 'reds'), createPartition('sports', 'golf')], 'a b'),
    createPage([createPartition('cities')]),
    createPage([{ value: 'judo' }], 'judo'),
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

  // The cursor isn't part of the path, so both partition pages have the same one. The options
  // request names its partition in the path.
  expect(sendRequest.mock.calls.map(([path]) => path)).toEqual([
    '/v4/partition',
    '/v4/partition',
    '/v4/partition/sports/options',
  ]);
  // The new option is added to sports alone, and the second page of partitions comes after the
  // first.
  expect(
    partitions().data.map(({ name, options }) => [name, options.items.map(({ value }) => value)]),
  ).toEqual([
    ['teams', ['reds']],
    ['sports', ['golf', 'judo']],
    ['cities', []],
  ]);
  // The partition's cursor must move on to that of the new page, or the next request would load
  // the same options again.
  expect(partitions().data[1]?.options.pagingResponse.lastSeen).toBe('judo');
  expect(partitions()).toMatchObject({ hasFetched: true, isFetching: false });
});

test('missing fields of a page count as empty lists', async () => {
  // The first page lacks `pagingResponse` and its partition has null options. The second page has
  // null in both fields.
  const half = { items: [{ name: 'teams', mappingKey: 'teams', options: null }] };
  const { dispatch, next, partitions } = createStore(half, { items: null, pagingResponse: null });
  dispatch(PartitionsActions.fetchPartitionsRequest());
  await next(PartitionsActions.fetchPartitionsSuccess);
  dispatch(PartitionsActions.fetchPartitionsNextPageRequest({ lastSeen: 'a' }));
  await next(PartitionsActions.fetchPartitionsNextPageSuccess);
  // One partition with no options remains: the second page adds nothing and doesn't remove the
  // loaded one.
  expect(partitions().data.map(({ options }) => options.items)).toEqual([[]]);
  expect(partitions()).toMatchObject({ isFetching: false, pagingResponse: { lastSeen: '' } });
});

test('a changed selection stays, even if the next responses are older', async () => {
  const statuses = { reds: 'SELECTED', blues: 'AVAILABLE', greens: 'SELECTED', golds: 'AVAILABLE' };
  const [reds, blues, ...others] = Object.entries(statuses).map(([value, status]) => ({
    value,
    status,
  }));
  // The name differs from the mapping key, to show that a change is matched by `mappingKey`: the
  // change below says "teams", not "favourites".
  const teams = {
    name: 'favourites',
    mappingKey: 'teams',
    options: createPage([reds, blues], 'b'),
  };
  // Contains the option reds as well, so that the test notices if a change to teams affects
  // another partition.
  const sports = { name: 'sports', mappingKey: 'sports', options: createPage([reds]) };
  const answers = [createPage([teams, sports]), createPage(others)];
  // The same answers are sent before and after the update. The second round still has the old
  // statuses, like a service that lags behind.
  const store = createStore(...answers, { authorisationToken: 'token' }, ...answers);
  const { dispatch, next, partitions } = store;
  // Loads the first page and then the further options of favourites, which uses up two answers per
  // call. Returns the selected values of each partition.
  const getSelected = async () => {
    dispatch(PartitionsActions.fetchPartitionsRequest());
    await next(PartitionsActions.fetchPartitionsSuccess);
    const page = { lastSeen: 'b', partitionName: 'favourites' };
    dispatch(PartitionsActions.fetchPartitionOptionsNextPageRequest(page));
    await next(PartitionsActions.fetchPartitionOptionsNextPageSuccess);
    return partitions().data.map(({ options }) =>
      options.items.filter(({ status }) => status === 'SELECTED').map(({ value }) => value),
    );
  };
  expect(await getSelected()).toEqual([['reds', 'greens'], ['reds']]);
  const change = {
    partitionDataToAdd: { teams: ['blues', 'golds'] },
    partitionDataToDelete: { teams: ['reds'] },
  };
  dispatch(PartitionsActions.updateUserPartitionsRequest(change));
  await next(PartitionsActions.updateUserPartitionsSuccess);
  // Reds is deselected, while blues on the first page and golds on the second are selected. Greens
  // wasn't part of the change and keeps the status from the response, as does reds in sports.
  expect(await getSelected()).toEqual([['blues', 'greens', 'golds'], ['reds']]);
});

test('the new token is only passed to the callback, and not to actions', async () => {
  const { dispatch, next, sendRequest, sent } = createStore({ authorisationToken: 'secret' });
  const change = { partitionDataToAdd: { teams: ['reds'] }, partitionDataToDelete: {} };
  const callback = vi.fn();
  dispatch(PartitionsActions.updateUserPartitionsRequest({ ...change, callback }));
  await next(PartitionsActions.updateUserPartitionsSuccess);
  // The body equals the change alone, so the callback isn't sent to the service.
  expect(sendRequest).toHaveBeenCalledWith('/v4/partition', change, expect.anything());
  await vi.waitFor(() => expect(callback).toHaveBeenCalledExactlyOnceWith('secret'));
  // `updateUserPartitionsSuccess` has no payload, which keeps the token out of everything that
  // observes actions.
  expect(JSON.stringify(sent)).not.toContain('secret');
});

test.each([
  ['an empty response', undefined],
  ['a response without a token', {}],
])('%s to a changed selection is a failure, and the callback is called', async (_, answer) => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { dispatch, next, partitions } = createStore(answer);
  const callback = vi.fn();
  const change = { partitionDataToAdd: {}, partitionDataToDelete: {} };
  dispatch(PartitionsActions.updateUserPartitionsRequest({ ...change, callback }));
  const error = await next(PartitionsActions.updateUserPartitionsFailure);
  expect(partitions()).toMatchObject({ isUpdating: false, updatingError: error });
  // The callback runs without arguments, which tells the caller that there is no new token.
  // Callers that wait for it would otherwise never continue after a failure.
  await vi.waitFor(() => expect(callback).toHaveBeenCalledExactlyOnceWith());
});

test.each([
  ['the only selected value', ['reds'], 'reds'],
  ['undefined with several values', ['reds', 'golf'], undefined],
  ['undefined without a session', undefined, undefined],
])('the partition key of a viewer is %s', (_, clb, key) => {
  // Without `clb`, `user` itself is undefined, so the selector must also cope with a session that
  // has no user.
  const state = { authentication: { session: { user: clb && { rpd: { clb } } } } };
  expect(PartitionsSelectors.getPartitionKey(state as unknown as AppState)).toBe(key);
});
