import type { ContentItem } from '../content/model';
import { creators } from '../core/actions';

/** Ids of the row with popular events and of the row with popular videos. */
export const PopularTypes = {
  POPULAR_EVENTS: 'popularEvents',
  POPULAR_VODS: 'popularVods',
} as const;
export type PopularTypes = (typeof PopularTypes)[keyof typeof PopularTypes];

interface NumberedPage {
  page: number;
  totalPages: number;
}

export type PopularPage = NumberedPage & { events?: ContentItem[]; vods?: ContentItem[] };

/** Whether a response contains events instead of videos. @public */
export const hasPopularEvents = (answer: object): boolean => 'events' in answer;

const action = creators('Popular');
export const PopularActions = {
  fetchPopularRequest: action('FETCH_REQUEST'),
  /** Each of the two lists is null if the service doesn't have it. */
  fetchPopularSuccess: action<Record<PopularTypes, PopularPage | null>>('FETCH_SUCCESS'),
  fetchPopularFailure: action('FETCH_FAILURE'),
  fetchPopularNextPageRequest: action<{ bucketId: PopularTypes; p: number }>(
    'FETCH_NEXT_PAGE_REQUEST',
  ),
  fetchPopularNextPageSuccess: action<PopularPage & { bucketId: PopularTypes }>(
    'FETCH_NEXT_PAGE_SUCCESS',
  ),
};
