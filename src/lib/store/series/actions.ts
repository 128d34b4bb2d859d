import type { ContentItem, Id } from '../content/model';
import { creators } from '../core/actions';
import type { PagingInfo } from '../core/paging';

type SeasonSummary = Partial<ContentItem> & { seasonNumber: number };

/** A series with the seasons that are loaded so far. The service sends more fields than these. */
export interface SeriesRecord {
  id: Id;
  seasons: SeasonSummary[];
  paging?: PagingInfo;
}

interface Request {
  seriesId: Id;
  rpp?: number;
}

const action = creators('Series');
export const SeriesActions = {
  fetchRequest: action<Request & { shouldFetchFirstSeason?: boolean }>('FETCH_REQUEST'),
  fetchSuccess: action<SeriesRecord>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
  fetchNextRequest: action<Request>('FETCH_NEXT_REQUEST'),
  fetchNextSuccess: action<SeriesRecord>('FETCH_NEXT_SUCCESS'),
  /**
   * Stores a series that the service has sent as part of a page, so that the series needn't be
   * requested.
   */
  setSeriesView: action<{
    id: Id;
    seasons: { items: SeasonSummary[]; paging?: PagingInfo };
  }>('SET_VIEW'),
};
