import type { ContentItem, Id } from '../content/model';
import { creators, type WithCallback } from '../core/actions';
import type { PagingInfo } from '../core/paging';

/** A season with the episodes that are loaded so far. The service sends more fields than these. */
export interface SeasonRecord {
  id: Id;
  title?: string;
  description?: string;
  thumbnailUrl?: string;
  series?: { title?: string };
  episodes: ContentItem[];
  paging: PagingInfo;
}

interface Request extends WithCallback {
  seasonId: Id;
  rpp?: number;
}

const action = creators('Season');
export const SeasonActions = {
  fetchRequest: action<Request>('FETCH_REQUEST'),
  fetchNextRequest: action<Request>('FETCH_NEXT_REQUEST'),
  fetchSuccess: action<SeasonRecord>('FETCH_SUCCESS'),
  fetchNextSuccess: action<SeasonRecord>('FETCH_NEXT_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
};
