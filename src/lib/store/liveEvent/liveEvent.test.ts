/*
 * Tests how live events get from messages and service responses into the store. Most tests
 * dispatch an action, let the real sagas and reducers handle it, and read the result through
 * selectors or the state. Some use made-up pages and fake timers, others a demo service whose
 * requests are logged and can be made to fail. The renewal module keeps its timer and the time of
 * its last request outside the store, so these outlive a test, and tests with fake timers must
 * allow for that.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { createClientStore } from '../../../../test/clientStore';
import type { ContentItem } from '../content/model';
import { contentReducer } from '../content/reducer';
import { ContentSelectors } from '../content/selectors';
import { DependencyManager } from '../core/DependencyManager';
import { combineSagas } from '../core/workflows';
import type { AppState } from '../slices';
import { serviceForTest, storeForTest } from '../testing';
import { UpcomingActions } from '../upcoming/actions';
import { upcomingReducer } from '../upcoming/reducer';
import { UpcomingSelectors } from '../upcoming/selectors';
import { getUpcoming, upcomingSagas } from '../upcoming/workflows';
import { LiveEventActions } from './actions';
import { isOutdatedEvent } from './recentEvents';
import { liveEventReducer } from './reducer';
import { LiveEventSelectors } from './selectors';
import { liveEventSagas } from './workflows';

const slices = {
  reducers: { content: contentReducer, liveEvent: liveEventReducer, upcoming: upcomingReducer },
  workflows: [...liveEventSagas, ...upcomingSagas],
};
/**
 * The items have only the fields needed to build a key such as `LIVE.2`, hence the cast.
 */
const events = (...ids: number[]) => ids.map((id) => ({ id, type: 'LIVE' }) as ContentItem);
/**
 * With two pages in total, a begun event that is missing from the list is not added to it, and the
 * total of 9 stays as the service sent it.
 */
const page = (number: number, ...ids: number[]) => ({
  events: events(...ids),
  page: number,
  totalPages: 2,
  totalResults: 9,
});

/** Creates a store that has loaded the live events 1 and 2. The service has nine in total. */
function storeWithEvents() {
  // A pending renewal must fire before the real timers return. Otherwise the module would keep its
  // timer id for good, and every later call to renew the list would be ignored.
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.runAllTimers();
    vi.useRealTimers();
  });
  const store = storeForTest(slices);
  store.dispatch(LiveEventActions.fetchSuccess(page(1, 1, 2)));
  const getDisplayed = () => ({
    ids: LiveEventSelectors.getData(store.state()).map(({ id }) => id),
    count: LiveEventSelectors.getTotalCount(store.state()),
  });
  const reportChange = (
    type: 'addEvent' | 'removeEvent',
    id: number,
    shouldUpdateContent: boolean,
  ) => store.dispatch(LiveEventActions[type]({ content: { id }, shouldUpdateContent }));
  return { ...store, getDisplayed, reportChange };
}

// The first row checks that a listed event isn't added twice. The third shows that an event nobody
// is watching waits for the next load of the list.
test.each([
  ['a listed event starts again', 'addEvent', 2, true, [1, 2]],
  ['a watched event starts', 'addEvent', 3, true, [1, 2, 3]],
  ['another event starts', 'addEvent', 3, false, [1, 2]],
  ['a watched event ends', 'removeEvent', 1, true, [2]],
] as const)('%s', (_, type, id, isWatched, ids) => {
  const { state, reportChange } = storeWithEvents();
  reportChange(type, id, isWatched);
  expect(state().liveEvent?.ids).toEqual(ids.map((id) => `LIVE.${id}`));
});

test('repeated messages keep the count, and request the list at most every five seconds', () => {
  // The renewal dispatches to the client's store, not to the one under test. The mock records the
  // request without starting a fetch.
  const request = vi.spyOn(createClientStore(), 'dispatch').mockImplementation((action) => action);
  const { getDisplayed, reportChange } = storeWithEvents();
  for (let second = 0; second < 60; second++) {
    reportChange('removeEvent', 7, false);
    vi.advanceTimersByTime(1000);
    // When `second` is 4 the limit is 1.8, so one request is allowed. When it is 5 the limit is 2,
    // and a second one may follow.
    expect(request.mock.calls.length).toBeLessThanOrEqual(1 + second / 5);
  }
  // Event 7 isn't in the loaded list. Sixty messages about its end must not lower the total sixty
  // times.
  expect(getDisplayed().count).toBe(9);
  // The size is rounded up to whole pages of 10 and is at least one page, so a short or empty list
  // gives 10.
  expect(request).toHaveBeenLastCalledWith(LiveEventActions.fetchRequest({ p: 1, rpp: 10 }));
});

test('the list is updated while messages keep coming, although each response takes six seconds', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // Begin after the last request of the previous test, whose clock started at 0 as well.
  vi.advanceTimersByTime(120_000);
  let requests = 0;
  async function get() {
    // Response number n lists only event n, so the key in the state tells which response was
    // stored last.
    const parsedData = page(1, ++requests);
    // Six seconds is longer than the five between renewals. If a renewal didn't wait for the
    // pending request, it would replace each response before it arrived.
    await new Promise((resolve) => setTimeout(resolve, 6000));
    return { parsedData };
  }
  DependencyManager.init({ httpService: { baseUrl: '', get } } as never);
  const store = createClientStore();
  store.injectReducer('liveEvent', liveEventReducer);
  store.injectSaga('liveEvent', combineSagas(liveEventSagas));
  store.dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: 10 }));
  for (let second = 0; second < 60; second++) {
    store.dispatch(LiveEventActions.addEvent({ content: { id: 9 }, shouldUpdateContent: false }));
    // The async variant also lets promises settle between timers, which the sagas need to take in
    // a response.
    await vi.advanceTimersByTimeAsync(1000);
  }
  // A round takes about 11 seconds at most: 6 for the response and up to 5 for the delay. A minute
  // therefore has room for more than three requests.
  expect(requests).toBeGreaterThan(3);
  // The latest request may still be pending.
  const latest = [requests - 1, requests].map((id) => [`LIVE.${id}`]);
  expect(latest).toContainEqual(store.getState().liveEvent?.ids);
});

test('a list that is older than the messages lacks ended events and contains those that have begun', async () => {
  const { demo, requestLog } = await serviceForTest();
  const { dispatch, next, state } = storeForTest(slices);
  const load = async () => {
    // A begun event is only added if the list has a single page, so the request asks for 100
    // events at once.
    dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: 100 }));
    await next(LiveEventActions.fetchSuccess);
    const events = LiveEventSelectors.getData(state());
    return { ids: events.map(({ id }) => id), count: LiveEventSelectors.getTotalCount(state()) };
  };
  const report = (type: 'addEvent' | 'removeEvent', id: number) =>
    dispatch(LiveEventActions[type]({ content: { id }, shouldUpdateContent: false }));
  const { ids, count } = await load();
  const [ended = 0, ...others] = ids as number[];
  const { body } = await demo.get('v2/event/upcoming');
  const begun: number = body.events[0].id;
  const hidden: number = body.events[1].id;
  // Only the first upcoming event gets into the store. The second stays unknown to the client, as
  // if the service hid it from this viewer.
  dispatch(UpcomingActions.fetchSuccess({ ...body, events: [body.events[0]] }));

  // A message about an event that the list already contains changes nothing, and needs no request.
  report('addEvent', ended);
  expect(await load()).toEqual({ ids, count });
  // The pattern matches requests for a single event, such as `event/12`, but not those for the
  // lists.
  expect(requestLog().filter((request) => /event\/\d/.test(request))).toEqual([]);

  report('removeEvent', ended);
  report('addEvent', begun);
  report('addEvent', hidden);
  // The correction must hold for each older response, not just for the first. One event has ended
  // and one has begun, so the count stays the same.
  for (let responses = 0; responses < 2; responses++) {
    expect(await load()).toEqual({ ids: [...others, begun], count });
    // A begun event is appended to the list. Its title comes from the stored upcoming event, and
    // `live` is set by the correction.
    expect(LiveEventSelectors.getData(state()).at(-1)).toMatchObject({
      live: true,
      title: expect.any(String),
    });
  }
  expect(requestLog().filter((request) => /event\/\d/.test(request))).toEqual([]);
});

test('after a message about its end, the stored data of an event is outdated until it changes', () => {
  const { dispatch, state, reportChange } = storeWithEvents();
  // The mark belongs to the stored object, not to the id, so the event is read from the store
  // again on each call.
  const isOutdated = () => isOutdatedEvent(ContentSelectors.getContent(state(), 'LIVE.1') ?? {});
  const load = (live: boolean) =>
    dispatch(
      LiveEventActions.fetchSuccess({
        ...page(1),
        events: [{ ...events(1)[0], live } as ContentItem],
      }),
    );
  load(true);
  reportChange('removeEvent', 1, false);
  expect(isOutdated()).toBe(true);
  reportChange('addEvent', 1, false);
  expect(isOutdated()).toBe(false);
  reportChange('removeEvent', 1, false);
  // New data replaces the stored object, and the mark is lost with the old one.
  for (const live of [false, true]) load(live);
  expect(isOutdated()).toBe(false);
});

test('further pages are added without duplicates', () => {
  const { dispatch, getDisplayed, state } = storeWithEvents();
  // Event 2 is on both pages, as happens when the list shifts between requests. Page 2 is the last
  // of two, so no more data is available.
  dispatch(LiveEventActions.fetchNextPageSuccess(page(2, 2, 3)));
  expect(getDisplayed().ids).toEqual([1, 2, 3]);
  expect(LiveEventSelectors.getBucket(state())).toMatchObject({
    bucketId: 'LIVE',
    type: 'LIVE',
    paging: { moreDataAvailable: false, page: 2 },
  });
});

// The selectors must cope with a state in which the slice hasn't been added yet.
test('without the slice, the number of live events is 0', () => {
  const state = {} as AppState;
  expect(LiveEventSelectors.getTotalCount(state)).toBe(0);
  expect(LiveEventSelectors.getBucket(state).contentList).toEqual([]);
});

test.each([
  ['a page without a list is empty', { page: 1 }, { error: false, ids: [] }],
  [
    'a message instead of a page is a failure',
    { message: 'busy' },
    { error: true, ids: ['LIVE.1'] },
  ],
])('%s', async (_, body, expected) => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo } = await serviceForTest();
  demo.world.faults.add({ path: '/api/v2/event/live', status: 200, body });
  const { dispatch, state } = storeForTest(slices);
  // Event 1 is stored first to tell the outcomes apart: an empty page clears the list, while a
  // failure keeps it.
  dispatch(LiveEventActions.fetchSuccess(page(1, 1)));
  dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: 10 }));
  // The rows end in different actions, so the test polls the state instead of waiting for one of
  // them.
  await expect.poll(() => state().liveEvent).toMatchObject({ ...expected, isFetching: false });
});

test('live and upcoming events are requested from the service, and stay after a failed request', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { requestLog, demo } = await serviceForTest();
  const { dispatch, next, state } = storeForTest(slices);
  dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: 10 }));
  await next(LiveEventActions.fetchSuccess);
  dispatch(UpcomingActions.fetchRequest({ displayGeoblockedLive: true }));
  await next(UpcomingActions.fetchSuccess);
  // Each request is awaited before the next is sent, which makes the order of the log predictable.
  expect(requestLog()).toEqual([
    'GET /api/v2/event/live?p=1&rpp=10',
    'GET /api/v2/event/upcoming?p=1&rpp=25&displayGeoblockedLive=true',
  ]);
  const upcoming = () => UpcomingSelectors.makeGetEventsState()(state()).contentList.length;
  const before = { live: LiveEventSelectors.getData(state()).length, upcoming: upcoming() };
  // With empty lists, the check after the failure would pass even if the events had been lost.
  expect(Math.min(before.live, before.upcoming)).toBeGreaterThan(0);

  demo.world.faults.add({ path: '/api/*', drop: true });
  dispatch(LiveEventActions.fetchNextPageRequest({ p: 2, rpp: 10 }));
  await next(LiveEventActions.fetchFailure);
  expect(state().liveEvent).toMatchObject({ error: true, isFetchingNext: false });
  expect(LiveEventSelectors.getData(state())).toHaveLength(before.live);
  // `getUpcoming` passes the error on to its caller instead of returning an empty list.
  await expect(getUpcoming()).rejects.toThrow();
});
