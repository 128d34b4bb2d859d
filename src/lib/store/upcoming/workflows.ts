import { api, dataOf } from '../core/api';
import { every } from '../core/workflows';
import { UpcomingActions, type UpcomingAnswer, type UpcomingQuery } from './actions';

export const getUpcoming = (query: UpcomingQuery = {}) => {
  const { p = 1, rpp = 25, displayGeoblockedLive, bucketId } = query;
  const queryParams = { p, rpp, displayGeoblockedLive, bucketId: bucketId || undefined };
  return dataOf(api.get<UpcomingAnswer>('/event/upcoming', { queryParams }));
};

export const upcomingSagas = [
  every(UpcomingActions.fetchRequest, {
    name: 'content:saga:handleFetchUpcomingRequest',
    request: (query) => getUpcoming(query),
    subject: () => 'upcoming events',
    success: UpcomingActions.fetchSuccess,
    failure: () => UpcomingActions.fetchFailure(),
  }),
  every(UpcomingActions.fetchNextPageRequest, {
    name: 'content:saga:handleFetchUpcomingNextPageRequest',
    request: (query) => getUpcoming(query),
    subject: () => 'upcoming events',
    isNextPage: true,
    success: UpcomingActions.fetchNextPageSuccess,
    failure: () => UpcomingActions.fetchFailure(),
  }),
];
