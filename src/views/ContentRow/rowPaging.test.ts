import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ContentActions } from '../../lib/store/content/actions';
import { contentReducer } from '../../lib/store/content/reducer';
import { createAppStore } from '../../lib/store/store';
import { fetchMoreOfRow } from './rowPaging';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A section with two rows, and what is asked of the platform. */
function section() {
  const store = createAppStore();
  store.injectReducer('content', contentReducer);
  const paging = { lastSeen: 'x', moreDataAvailable: true };
  const row = (exid: string) => ({ exid, type: 'VOD_VIDEO', contentList: [], paging });
  store.dispatch(
    ContentActions.fetchContentSuccess({ section: 'home', buckets: [row('A'), row('B')], paging }),
  );
  return vi.spyOn(store, 'dispatch');
}

const request = (bucketId: string) =>
  ContentActions.fetchContentNextPageRequest({
    section: 'home',
    bucketId,
    sectionProps: { resultPerPage: 15, displayGeoblocked: expect.any(String) },
  });

test('who runs past the ends of rows is brought more of the last one, once', () => {
  const dispatch = section();
  for (const row of ['A', 'B', 'A', 'B']) {
    fetchMoreOfRow('home', row);
    vi.advanceTimersByTime(400);
  }
  expect(dispatch).not.toHaveBeenCalled();
  vi.runAllTimers();
  fetchMoreOfRow('home', 'B');
  vi.runAllTimers();
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(request('B'));
});

test('who presses on at the end of a row does not put its next page off', () => {
  const dispatch = section();
  for (let presses = 0; presses < 10 && dispatch.mock.calls.length === 0; presses++) {
    fetchMoreOfRow('home', 'A');
    vi.advanceTimersByTime(400);
  }
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(request('A'));
});

test('a row that is no row of a section loads more in its own way', () => {
  const dispatch = section();
  const fetchNextPage = vi.fn();
  fetchMoreOfRow('home', 'A', fetchNextPage);
  vi.runAllTimers();
  expect(fetchNextPage).toHaveBeenCalledOnce();
  expect(dispatch).not.toHaveBeenCalled();
});
