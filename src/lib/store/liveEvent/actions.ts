import type { ContentItem } from '../content/model';
import { creators } from '../core/actions';

/** A live event from a real-time message, which may contain nothing but the id. */
export type LiveEventRecord = Partial<ContentItem> & { id: number };

export const LIVE_EVENTS_PER_PAGE = 10;

export interface LiveEventsQuery {
  /** Number of the page. The first page is 1. */
  p: number;
  rpp: number;
}

export interface LiveEventsAnswer {
  events?: ContentItem[];
  page: number;
  totalPages: number;
  totalResults?: number;
}

/** The payload of the actions for a live event that has started or ended. */
export interface LiveEventChange {
  content: LiveEventRecord;
  /**
   * Whether to update the event in the store at once, because the viewer is watching it. Other events
   * are updated when the list has been loaded again.
   */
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
