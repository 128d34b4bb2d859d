import { creators } from '../core/actions';

/** A live event as the platform sends it, with more fields than are named here. */
export interface LiveEventRecord {
  id: number;
  live?: boolean;
  [field: string]: unknown;
}

interface Page {
  /** Counted from 1. */
  p: number;
  rpp: number;
}

interface LiveEventsAnswer {
  events: LiveEventRecord[];
  page: number;
  totalPages: number;
  totalResults: number;
}

/** A live event that has begun or ended. */
export interface LiveEventChange {
  content: LiveEventRecord;
  /** Whether somebody watches the event, so that its stored record must follow. */
  shouldUpdateContent: boolean;
}

const action = creators('LiveEvent');
export const LiveEventActions = {
  fetchRequest: action<Page>('FETCH_REQUEST'),
  fetchSuccess: action<LiveEventsAnswer>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
  fetchNextPageRequest: action<Page>('FETCH_NEXT_PAGE_REQUEST'),
  fetchNextPageSuccess: action<LiveEventsAnswer>('FETCH_NEXT_PAGE_SUCCESS'),
  incrementCount: action('INCREMENT_COUNT'),
  decrementCount: action('DECREMENT_COUNT'),
  addEvent: action<LiveEventChange>('ADD_EVENT'),
  addedEvent: action<LiveEventRecord>('ADDED_EVENT'),
  removeEvent: action<LiveEventChange>('REMOVE_EVENT'),
  removedEvent: action<LiveEventRecord['id']>('REMOVED_EVENT'),
};
