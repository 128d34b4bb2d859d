import type { ContentItem } from '../content/model';
import { creators } from '../core/actions';

/** A live event as a real-time message brings it: at least its id. */
export type LiveEventRecord = Partial<ContentItem> & { id: number };

export const LIVE_EVENTS_PER_PAGE = 10;

export interface LiveEventsQuery {
  /** Counted from 1. */
  p: number;
  rpp: number;
}

export interface LiveEventsAnswer {
  events?: ContentItem[];
  page: number;
  totalPages: number;
  totalResults?: number;
}

/** A live event that has begun or ended. */
export interface LiveEventChange {
  content: LiveEventRecord;
  /** Whether somebody watches the event, so that its stored record must follow. */
  shouldUpdateContent: boolean;
}

const action = creators('LiveEvent');
export const LiveEventActions = {
  fetchRequest: action<LiveEventsQuery>('FETCH_REQUEST'),
  fetchSuccess: action<LiveEventsAnswer>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
  fetchNextPageRequest: action<LiveEventsQuery>('FETCH_NEXT_PAGE_REQUEST'),
  fetchNextPageSuccess: action<LiveEventsAnswer>('FETCH_NEXT_PAGE_SUCCESS'),
  addEvent: action<LiveEventChange>('ADD_EVENT'),
  addedEvent: action<LiveEventRecord>('ADDED_EVENT'),
  removeEvent: action<LiveEventChange>('REMOVE_EVENT'),
  removedEvent: action<LiveEventRecord['id']>('REMOVED_EVENT'),
};
