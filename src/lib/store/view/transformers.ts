/*
 * Turns answers of the service into page elements and merges them into the stored pages. A whole
 * page goes through `normalize`. Further items of a list are first wrapped by the function for
 * their kind of list, then matched and merged by `normalizeNext`. The state that is passed in is
 * copied where it changes, not modified.
 */
import type { PlaylistAnswer } from '../content/actions';
import type { ContentItem } from '../content/model';
import { keyOf } from '../content/normalise';
import { uniqBy } from '../core/lists';
import type { SeasonRecord } from '../season/actions';
import type { SeriesRecord } from '../series/actions';
import type { PagedElement, PageElement, ViewPage } from './actions';

/** The loaded pages, by their template and then by their id. */
export type ViewData = Record<string, Record<string, ViewPage | undefined> | undefined> | null;

/**
 * Copies just the two levels above the page: storing season 7 keeps the objects of season 8 and of
 * the other templates. Null `data` spreads to nothing, so the first page needs no special case.
 */
const storePage = (data: ViewData, page: ViewPage): ViewData => ({
  ...data,
  [page.viewTemplate]: { ...data?.[page.viewTemplate], [page.id]: page },
});

/**
 * Wraps further items of a list in a page element. `normalizeNext` adds them to the element that
 * displays the list.
 */
const createBucket = (
  { attributes: { id, type } }: PagedElement,
  items: ContentItem[] | undefined,
  paging: SeasonRecord['paging'] | undefined,
): PageElement[] => [{ $type: 'bucket', attributes: { id, type, items: items ?? [], paging } }];

/**
 * Pages may overlap: 1, 2 and 2, 3 become 1, 2, 3.
 */
const mergeItems = (loaded: ContentItem[] | undefined, added: ContentItem[] | undefined) =>
  uniqBy([...(loaded ?? []), ...(added ?? [])], keyOf);

function mergeElement(element: PageElement, { attributes: added }: PageElement): PageElement {
  const { items, seasons } = element.attributes;
  const { paging } = added;
  const mergedList = added.seasons
    ? { seasons: { items: mergeItems(seasons?.items, added.seasons.items), paging } }
    : { items: mergeItems(items, added.items) };
  // `paging` comes last and replaces the old value even if it is undefined, so a used cursor
  // doesn't stay behind.
  return { ...element, attributes: { ...element.attributes, ...mergedList, paging } };
}

export const ViewTransformers = {
  normalize: (answer: ViewPage, { data }: { data: ViewData }) => ({
    data: storePage(data, { ...answer, elements: answer.elements ?? [] }),
  }),

  normalizeSeason: ({ episodes, paging }: SeasonRecord, context: PagedElement) =>
    createBucket(context, episodes, paging),
  normalizePlaylist: ({ vods, paging }: PlaylistAnswer, context: PagedElement) =>
    createBucket(context, vods, paging),
  normalizeSeries: ({ seasons, paging }: SeriesRecord, context: PagedElement): PageElement[] => {
    const { id, type } = context.attributes;
    const items = seasons as ContentItem[];
    return [{ $type: 'series', attributes: { id, type, seasons: { items, paging }, paging } }];
  },

  /** Adds further items of a list to the elements that display the list. */
  normalizeNext(
    next: PagedElement & { newElements: PageElement[] },
    { data }: { data: ViewData },
  ): { data: ViewData } {
    const page = data?.[next.viewTemplate]?.[next.id];
    // The page may be gone by the time its further items arrive, for example after `empty`.
    if (!page) return { data };
    const elements = page.elements.map((element) => {
      const { id, type } = element.attributes;
      // The comparison is strict: 7 doesn't match '7'. The ids must have the same type as in the
      // page.
      const newElement = next.newElements.find(
        ({ attributes }) => attributes.id === id && attributes.type === type,
      );
      return newElement ? mergeElement(element, newElement) : element;
    });
    return { data: storePage(data, { ...page, elements }) };
  },
};
