import type { Id } from '../content/model';
import { creators } from '../core/actions';
import type { Cursor } from '../core/paging';

/**
 * An entry in the schedule of a live event that isn't on a channel of the guide. Programmes of the
 * guide can be converted to this format.
 */
export interface ExternalEpgEntry {
  /**
   * Id of the video for this entry. If the entry was converted from a programme of the guide, the id of
   * the programme.
   */
  id: Id;
  startTime: number;
  /** Duration in seconds. In milliseconds if the entry was converted from a programme of the guide. */
  duration?: number;
  title?: string;
  description?: string;
  thumbnailImage?: string;
  location?: string;
}

export interface ExternalTableAnswer {
  epg?: (Omit<ExternalEpgEntry, 'id'> & { videoID: Id })[];
  pagingResponse?: { moreDataAvailable: boolean; lastSeen: Cursor };
}

/**
 * The parameters of a request for the schedule of a live event that isn't on a channel of the guide.
 * `fromTs` and `toTs` are in milliseconds since 1970.
 */
interface TableQuery {
  fromTs: number;
  toTs: number;
  epgId: string;
  lastSeen?: Cursor;
}

const action = creators('External EPG');
export const ExternalEPGActions = {
  fetchRequest: action<TableQuery>('FETCH_REQUEST'),
  fetchSuccess: action<ExternalTableAnswer>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
  fetchNextPageRequest: action<TableQuery>('FETCH_NEXT_PAGE_REQUEST'),
  fetchNextPageSuccess: action<ExternalTableAnswer>('FETCH_NEXT_PAGE_SUCCESS'),
};
