import { expect, test } from 'vitest';
import { range } from '../core/lists';
import { UpcomingActions, type UpcomingAnswer } from './actions';
import { upcomingReducer } from './reducer';

const eventsFrom = (first: number, page = 1): UpcomingAnswer => ({
  events: range(first, first + 25).map((id) => ({ id, type: 'LIVE' })),
  page,
  totalPages: 4,
});

test.each([
  ['nothing has changed', 1, [1, 50], 2],
  // With 48 events left, page 2 has only 23 of its 25 events. Page 1 must count as the last loaded
  // page, so that page 2 is loaded again.
  ['two events have started', 3, [3, 50], 1],
  ['all of them are over', 60, [60, 84], 1],
])(
  'the first page of a list with two pages is requested again, and %s',
  (_, first, expectedRange, page) => {
    const state = [
      UpcomingActions.fetchSuccess(eventsFrom(1)),
      UpcomingActions.fetchNextPageSuccess(eventsFrom(26, 2)),
      UpcomingActions.fetchSuccess(eventsFrom(first)),
    ].reduce(upcomingReducer, undefined);
    const [from = 0, to = 0] = expectedRange;
    expect(state?.ids).toEqual(range(from, to + 1).map((id) => `LIVE.${id}`));
    expect(state?.paging).toMatchObject({ page, moreDataAvailable: true });
  },
);
