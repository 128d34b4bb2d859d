import type { Id } from '../content/model';
import { creators } from '../core/actions';
import type { Cursor } from '../core/paging';

/** What a guide shows at one time: a row of the external table, or a programme made to look so. */
export interface ExternalEpgEntry {
  /** Of the video that it plays. */
  id: Id;
  startTime: number;
  /** Seconds in the external table, milliseconds of a programme. */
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

/** Times are epoch milliseconds. */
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
