import type { ContentItem, ContentKey } from '../content/model';
import { creators } from '../core/actions';
import type { PagingInfo } from '../core/paging';

/**
 * The filter for one row of results. `content` is an expression of the search service, such as
 * "type:VOD_VIDEO".
 */
export interface SearchFilter {
  label: string;
  content?: string;
}

interface SearchOptions {
  facets?: string[];
  facetFilters?: (string | string[])[];
  locale?: string;
}

export type SearchRequest = string | (SearchOptions & { query: string; filters?: SearchFilter[] });

export interface SearchPageRequest extends SearchOptions {
  query: string;
  page: number;
  filter?: SearchFilter;
}

export interface SearchResult {
  label: string;
  data: { ids: ContentKey[]; paging: PagingInfo };
}

type ItemsByKey = Record<ContentKey, ContentItem>;

const action = creators('Search');
export const SearchActions = {
  empty: action('EMPTY'),
  fetchSearchRequest: action<SearchRequest>('FETCH_REQUEST'),
  fetchSearchSuccess: action<{ query: string; results: SearchResult[]; data: ItemsByKey }>(
    'FETCH_SUCCESS',
  ),
  /** The payload is the query that failed. */
  fetchSearchFailure: action<string>('FETCH_FAILURE'),
  fetchSearchNextPageRequest: action<SearchPageRequest>('FETCH_NEXT_PAGE_REQUEST'),
  fetchSearchNextPageSuccess: action<{ result: SearchResult; data: ItemsByKey }>(
    'FETCH_NEXT_PAGE_SUCCESS',
  ),
};
