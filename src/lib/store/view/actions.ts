import type { ContentItem, Id } from '../content/model';
import { creators, type WithCallback } from '../core/actions';
import type { Cursor, PagingInfo } from '../core/paging';

/** An element of a page that the service describes. Its type selects the component that renders it. */
export interface PageElement {
  $type: string;
  $zone?: string;
  attributes: ElementAttributes;
}

interface ElementAttributes {
  id?: Id;
  type?: string;
  /** The items of a playlist or a season. */
  items?: ContentItem[];
  /** The seasons of a series. */
  seasons?: { items: ContentItem[]; paging?: PagingInfo };
  paging?: PagingInfo;
}

/** A page whose elements are defined by the service. */
export interface ViewPage {
  id: string;
  /** Type of the page, such as "season". */
  viewTemplate: string;
  elements: PageElement[];
}

/**
 * An element whose list has further items to load. `id` and `viewTemplate` identify the page that
 * contains the element.
 */
export interface PagedElement extends Pick<ViewPage, 'id' | 'viewTemplate'> {
  attributes: { type: string; id: Id; paging?: { lastSeen?: Cursor } };
}

const action = creators('View');
export const ViewActions = {
  empty: action('EMPTY'),
  fetch: action<WithCallback & { id: string; type: string }>('FETCH_REQUEST'),
  fetchSuccess: action<ViewPage>('FETCH_SUCCESS'),
  fetchNext: action<{
    attributes: PagedElement['attributes'];
    id: string;
    type: string;
    rpp?: number;
  }>('FETCH_NEXT_REQUEST'),
  /** `newElements` contains only the items that were added to the list. */
  fetchNextSuccess: action<PagedElement & { newElements: PageElement[] }>('FETCH_NEXT_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
};
