/*
 * Runs `fetchMoreOfRow` against a client store under fake timers and checks which page requests
 * come out and when. `reachEnd` stands for a viewer nearing a row's end, the clock is moved by
 * hand, and `getRequests` reads the payloads from a spy on `dispatch`. The throttling state lives
 * in module variables of `rowPaging`, so it outlives each test, and the tests depend on a clock
 * that starts later every time.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { ContentActions } from '../../lib/store/content/actions';
import { contentReducer } from '../../lib/store/content/reducer';
import type { AppAction } from '../../lib/store/core/actions';
import { fetchMoreOfRow } from './rowPaging';

let start = 0;
beforeEach(() => {
  vi.useFakeTimers();
  // Set the time to long after the previous test. Otherwise the requests of that test would delay new
  // ones.
  start += 60_000;
  vi.advanceTimersByTime(start);
  // Vitest calls the function returned here after each test, so the next one installs a fresh fake
  // clock.
  return () => void vi.useRealTimers();
});

/** Creates a section with two rows of titles. */
function createSection() {
  const store = createClientStore();
  store.injectReducer('content', contentReducer);
  const paging = { lastSeen: 'x', moreDataAvailable: true };
  const row = (exid: string) => ({ exid, type: 'VOD_VIDEO', contentList: [], paging });
  store.dispatch(
    ContentActions.fetchContentSuccess({ section: 'home', buckets: [row('A'), row('B')], paging }),
  );
  // Spy only after the section is filled. Otherwise `getRequests` would also return the payload of
  // that first dispatch.
  const dispatch = vi.spyOn(store, 'dispatch');
  // `count` reads this object on each call, so a test can let a row grow between the scheduling of
  // a request and its timer.
  const lengths: Record<string, number> = { A: 8, B: 8 };
  return {
    lengths,
    /** Simulates that the viewer comes near the end of a row. */
    reachEnd: (bucketId: string, fetchNextPage?: () => void) =>
      fetchMoreOfRow({
        section: 'home',
        bucketId,
        count: () => lengths[bucketId] ?? 0,
        fetchNextPage,
      }),
    /** Returns the requests for more titles that were sent so far. */
    getRequests: () => dispatch.mock.calls.map(([action]) => (action as AppAction).payload),
  };
}

const request = (bucketId: string) => ({
  section: 'home',
  bucketId,
  sectionProps: { resultPerPage: 15, displayGeoblocked: expect.any(String) },
});

test('near the end of a row, more titles are requested at once', () => {
  const { reachEnd, getRequests } = createSection();
  reachEnd('A');
  vi.advanceTimersByTime(1);
  expect(getRequests()).toEqual([request('A')]);
});

// A is sent at 0 ms. B at 100 ms starts the one delayed timer, and the calls at 200 and 300 ms
// only replace the remembered row. The loop ends at 400 ms, before even the shorter interval of
// 500 ms is over.
test('after passing the ends of several rows, only the last row requests more titles, with a delay', () => {
  const { reachEnd, getRequests } = createSection();
  for (const row of ['A', 'B', 'A', 'B']) {
    reachEnd(row);
    vi.advanceTimersByTime(100);
  }
  expect(getRequests()).toEqual([request('A')]);
  vi.runAllTimers();
  expect(getRequests()).toEqual([request('A'), request('B')]);
});

test('a clock that is set back does not delay a request', () => {
  const { reachEnd, getRequests } = createSection();
  reachEnd('A');
  vi.advanceTimersByTime(5000);
  // This moves the wall clock an hour back, but not `performance.now()`, which measures the
  // interval. The 5000 ms before it exceed both possible intervals, so B goes out without delay.
  vi.setSystemTime(Date.now() - 3_600_000);
  reachEnd('B');
  vi.advanceTimersByTime(1);
  expect(getRequests()).toEqual([request('A'), request('B')]);
});

test('a delayed request is dropped if the row has received more titles in the meantime', () => {
  const { reachEnd, getRequests, lengths } = createSection();
  const fetchNextPage = vi.fn();
  reachEnd('A', fetchNextPage);
  vi.advanceTimersByTime(100);
  reachEnd('A', fetchNextPage);
  // The second call remembered a length of 8. When its timer fires, 23 is greater than 8, so
  // nothing is requested.
  lengths.A = 23;
  vi.runAllTimers();
  expect(fetchNextPage).toHaveBeenCalledOnce();
  // Expect no request for the section: `fetchNextPage` replaces it.
  expect(getRequests()).toEqual([]);
});
