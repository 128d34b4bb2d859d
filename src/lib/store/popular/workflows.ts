/*
 * Loads the popular rows: one request for the first page of both, then separate requests for
 * further pages of each.
 */
import { api, dataOf } from '../core/api';
import { every } from '../core/workflows';
import { PopularActions, type PopularPage, PopularTypes } from './actions';

type Query = Record<string, string | number>;

export const getPopular = (queryParams: Query = {}) =>
  dataOf(api.get<Record<PopularTypes, PopularPage | null>>('/popular', { queryParams }));
export const getPopularEvents = (queryParams: Query = {}) =>
  dataOf(api.get<PopularPage>('/popular/events', { queryParams }));
export const getPopularVods = (queryParams: Query = {}) =>
  dataOf(api.get<PopularPage>('/popular/vods', { queryParams }));

const pageRequests = {
  [PopularTypes.POPULAR_EVENTS]: getPopularEvents,
  [PopularTypes.POPULAR_VODS]: getPopularVods,
};

export const popularSagas = [
  every(PopularActions.fetchPopularRequest, {
    name: 'content:saga:handleFetchPopularRequest',
    // Wrapped in a function so that no argument of the saga ends up in the query.
    request: () => getPopular(),
    subject: () => 'popular',
    success: PopularActions.fetchPopularSuccess,
    failure: () => PopularActions.fetchPopularFailure(),
  }),
  every(PopularActions.fetchPopularNextPageRequest, {
    name: 'content:saga:handleFetchPopularNextPageRequest',
    // The id selects the endpoint and is also sent: `popularVods` with `p` 2 requests
    // `/popular/vods?bucketId=popularVods&p=2`.
    request: (query) => pageRequests[query.bucketId]({ ...query }),
    subject: () => 'popular',
    isNextPage: true,
    // Adds the id from the request, because the reducer needs it to find the list.
    success: (page, { bucketId }) =>
      PopularActions.fetchPopularNextPageSuccess({ ...page, bucketId }),
    // This action has no `bucketId`, so the reducer marks both rows as failed. Their items stay.
    failure: () => PopularActions.fetchPopularFailure(),
  }),
];
