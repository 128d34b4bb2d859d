import type { ContentItem } from '../content/model';
import { creators } from '../core/actions';

/** The two rows, by the ids that they have as rows. */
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

/** @public Tells a page of events from one of videos. */
export const hasPopularEvents = (answer: object): boolean => 'events' in answer;

const action = creators('Popular');
export const PopularActions = {
  fetchPopularRequest: action('FETCH_REQUEST'),
  /** The service may have only one of them. */
  fetchPopularSuccess: action<Record<PopularTypes, PopularPage | null>>('FETCH_SUCCESS'),
  fetchPopularFailure: action('FETCH_FAILURE'),
  fetchPopularNextPageRequest: action<{ bucketId: PopularTypes; p: number }>(
    'FETCH_NEXT_PAGE_REQUEST',
  ),
  fetchPopularNextPageSuccess: action<PopularPage & { bucketId: PopularTypes }>(
    'FETCH_NEXT_PAGE_SUCCESS',
  ),
};
