import type { ContentItem, Id } from '../content/model';
import { creators, type WithCallback } from '../core/actions';
import type { Cursor, PagingInfo } from '../core/paging';

/** What a page is described with: screens draw each element by its type. */
export interface PageElement {
  $type: string;
  $zone?: string;
  attributes: ElementAttributes;
}

interface ElementAttributes {
  id?: Id;
  type?: string;
  /** Of a playlist or a season. */
  items?: ContentItem[];
  /** Of a series. */
  seasons?: { items: ContentItem[]; paging?: PagingInfo };
  paging?: PagingInfo;
}

/** A page that the service describes. */
export interface ViewPage {
  id: string;
  /** What kind of page it is, such as "season". */
  viewTemplate: string;
  elements: PageElement[];
}

/** The element that goes on, and the page that it stands on. */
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
  /** The new elements hold only what has come. */
  fetchNextSuccess: action<PagedElement & { newElements: PageElement[] }>('FETCH_NEXT_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
};
