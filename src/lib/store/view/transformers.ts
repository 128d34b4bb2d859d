import type { PlaylistAnswer } from '../content/actions';
import type { ContentItem } from '../content/model';
import { keyOf } from '../content/normalise';
import { uniqBy } from '../core/lists';
import type { SeasonRecord } from '../season/actions';
import type { SeriesRecord } from '../series/actions';
import type { PagedElement, PageElement, ViewPage } from './actions';

/** Pages by their template, then by their id. */
export type ViewData = Record<string, Record<string, ViewPage | undefined> | undefined> | null;

const withPage = (data: ViewData, page: ViewPage): ViewData => ({
  ...data,
  [page.viewTemplate]: { ...data?.[page.viewTemplate], [page.id]: page },
});

/** What has come of a paged element, as an element of its own. */
const bucketOf = (
  { attributes: { id, type } }: PagedElement,
  items: ContentItem[] | undefined,
  paging: SeasonRecord['paging'] | undefined,
): PageElement[] => [{ $type: 'bucket', attributes: { id, type, items: items ?? [], paging } }];

const joined = (held: ContentItem[] | undefined, fresh: ContentItem[] | undefined) =>
  uniqBy([...(held ?? []), ...(fresh ?? [])], keyOf);

function extended(element: PageElement, { attributes: fresh }: PageElement): PageElement {
  const { items, seasons } = element.attributes;
  const { paging } = fresh;
  const more = fresh.seasons
    ? { seasons: { items: joined(seasons?.items, fresh.seasons.items), paging } }
    : { items: joined(items, fresh.items) };
  return { ...element, attributes: { ...element.attributes, ...more, paging } };
}

/** Shapes the pages that the service describes. */
export const ViewTransformers = {
  normalize: (answer: ViewPage, { data }: { data: ViewData }) => ({
    data: withPage(data, { ...answer, elements: answer.elements ?? [] }),
  }),

  normalizeSeason: ({ episodes, paging }: SeasonRecord, context: PagedElement) =>
    bucketOf(context, episodes, paging),
  normalizePlaylist: ({ vods, paging }: PlaylistAnswer, context: PagedElement) =>
    bucketOf(context, vods, paging),
  normalizeSeries: ({ seasons, paging }: SeriesRecord, context: PagedElement): PageElement[] => {
    const { id, type } = context.attributes;
    const items = seasons as ContentItem[];
    return [{ $type: 'series', attributes: { id, type, seasons: { items, paging }, paging } }];
  },

  /** Puts what has come behind what its element shows already. */
  normalizeNext(
    next: PagedElement & { newElements: PageElement[] },
    { data }: { data: ViewData },
  ): { data: ViewData } {
    const page = data?.[next.viewTemplate]?.[next.id];
    if (!page) return { data };
    const elements = page.elements.map((element) => {
      const { id, type } = element.attributes;
      const more = next.newElements.find(
        ({ attributes }) => attributes.id === id && attributes.type === type,
      );
      return more ? extended(element, more) : element;
    });
    return { data: withPage(data, { ...page, elements }) };
  },
};
