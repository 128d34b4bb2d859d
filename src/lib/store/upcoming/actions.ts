import type { ContentItem } from '../content/model';
import { creators } from '../core/actions';

export interface UpcomingQuery {
  /** Number of the page. The first page is 1. */
  p?: number;
  rpp?: number;
  bucketId?: string;
  displayGeoblockedLive?: boolean;
}

export interface UpcomingAnswer {
  events?: ContentItem[];
  page: number;
  totalPages: number;
}

const action = creators('Upcoming');
export const UpcomingActions = {
  fetchRequest: action<UpcomingQuery | undefined>('FETCH_REQUEST'),
  fetchSuccess: action<UpcomingAnswer>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
  fetchNextPageRequest: action<UpcomingQuery>('FETCH_NEXT_PAGE_REQUEST'),
  fetchNextPageSuccess: action<UpcomingAnswer>('FETCH_NEXT_PAGE_SUCCESS'),
  emptyUpcomingEvents: action('EMPTY_UPCOMING_EVENTS'),
};
