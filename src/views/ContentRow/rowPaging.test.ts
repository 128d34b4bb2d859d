import { beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { ContentActions } from '../../lib/store/content/actions';
import { contentReducer } from '../../lib/store/content/reducer';
import type { AppAction } from '../../lib/store/core/actions';
import { fetchMoreOfRow } from './rowPaging';

let start = 0;
beforeEach(() => {
  vi.useFakeTimers();
  // Start long after the requests of the previous test.
  start += 60_000;
  vi.advanceTimersByTime(start);
  return () => void vi.useRealTimers();
});

/** A section with two rows, and what is asked of the service. */
function section() {
  const store = createClientStore();
  store.injectReducer('content', contentReducer);
  const paging = { lastSeen: 'x', moreDataAvailable: true };
  const row = (exid: string) => ({ exid, type: 'VOD_VIDEO', contentList: [], paging });
  store.dispatch(
    ContentActions.fetchContentSuccess({ section: 'home', buckets: [row('A'), row('B')], paging }),
  );
  const dispatch = vi.spyOn(store, 'dispatch');
  const lengths: Record<string, number> = { A: 8, B: 8 };
  return {
    lengths,
    /** The viewer comes near the end of a row. */
    reachEnd: (bucketId: string, fetchNextPage?: () => void) =>
      fetchMoreOfRow({
        section: 'home',
        bucketId,
        count: () => lengths[bucketId] ?? 0,
        fetchNextPage,
      }),
    /** The rows of which more was asked for so far. */
    asked: () => dispatch.mock.calls.map(([action]) => (action as AppAction).payload),
  };
}

const request = (bucketId: string) => ({
  section: 'home',
  bucketId,
  sectionProps: { resultPerPage: 15, displayGeoblocked: expect.any(String) },
});

test('who comes near the end of a row is brought more of it at once', () => {
  const { reachEnd, asked } = section();
  reachEnd('A');
  vi.advanceTimersByTime(1);
  expect(asked()).toEqual([request('A')]);
});

test('who runs on past the ends of rows is brought more of the last one, after a while', () => {
  const { reachEnd, asked } = section();
  for (const row of ['A', 'B', 'A', 'B']) {
    reachEnd(row);
    vi.advanceTimersByTime(100);
  }
  expect(asked()).toEqual([request('A')]);
  vi.runAllTimers();
  expect(asked()).toEqual([request('A'), request('B')]);
});

test('a clock that is put back holds up no request', () => {
  const { reachEnd, asked } = section();
  reachEnd('A');
  vi.advanceTimersByTime(5000);
  vi.setSystemTime(Date.now() - 3_600_000);
  reachEnd('B');
  vi.advanceTimersByTime(1);
  expect(asked()).toEqual([request('A'), request('B')]);
});

test('what had to wait is not asked for when the row has grown meanwhile', () => {
  const { reachEnd, asked, lengths } = section();
  const fetchNextPage = vi.fn();
  reachEnd('A', fetchNextPage);
  vi.advanceTimersByTime(100);
  reachEnd('A', fetchNextPage);
  lengths.A = 23;
  vi.runAllTimers();
  expect(fetchNextPage).toHaveBeenCalledOnce();
  // In its own way, since it is no row of a section.
  expect(asked()).toEqual([]);
});
