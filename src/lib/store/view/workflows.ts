/*
 * Loads pages and further items of their lists when the matching action is dispatched. `ViewApi`
 * requests a whole page. Further items come from the API that `nextPages` selects by the type of
 * the element, and are converted to page elements there. The sagas turn results into success
 * actions for the reducer, and errors into `fetchFailure`.
 */
import type { Saga } from 'redux-saga';
import type { PlaylistAnswer } from '../content/actions';
import { ContentApi } from '../content/api';
import { ContentSection, Endpoints } from '../content/vocabulary';
import { api, dataOf } from '../core/api';
import { every, reportOutcome } from '../core/workflows';
import { SeasonApi } from '../season/workflows';
import { SeriesApi } from '../series/workflows';
import { type PagedElement, type PageElement, ViewActions, type ViewPage } from './actions';
import { ViewTransformers } from './transformers';

export const ViewApi = {
  async getView(type: string, id: string) {
    const options = { version: 'v1', queryParams: { type, id } } as const;
    const answer = await dataOf(api.get<Pick<ViewPage, 'elements'> | null>('/view', options));
    // Null and an empty array fail this check as well as a missing field.
    if (Array.isArray(answer?.elements) && answer.elements.length > 0) return answer;
    // Treat a response without elements as a failure. Otherwise, it would replace the current page with
    // an empty screen.
    throw new Error('The page has no elements');
  },
};

/** Functions that request further items of an element's list, by the type of the element. */
const nextPages: Partial<
  Record<string, (element: PagedElement, rpp: number) => Promise<PageElement[]>>
> = {
  async season(element, rpp) {
    const { id, paging } = element.attributes;
    const answer = await SeasonApi.get(id, { rpp, lastSeen: paging?.lastSeen });
    return ViewTransformers.normalizeSeason(answer, element);
  },
  async series(element, rpp) {
    const { id, paging } = element.attributes;
    const answer = await SeriesApi.getById(id, { rpp, lastSeen: paging?.lastSeen });
    return ViewTransformers.normalizeSeries(answer, element);
  },
  // Uses the id of the page, not of the element, and a fixed page size, so `rpp` has no effect
  // here.
  async playlist(element) {
    const answer = await ContentApi.getSection({
      section: ContentSection.PLAYLIST,
      endpoint: Endpoints.PLAYLIST,
      id: Number(element.id),
      sectionProps: {
        lastSeen: element.attributes.paging?.lastSeen,
        resultPerPage: 25,
        bucketPerPage: 5,
      },
    });
    return ViewTransformers.normalizePlaylist(answer as PlaylistAnswer, element);
  },
};

export const viewSagas: Saga[] = [
  every(ViewActions.fetch, {
    request: ({ type, id }) => ViewApi.getView(type, id),
    subject: ({ type, id }) => `view ${type} ${id}`,
    // The keys come from the request, not from the answer, so the page is found under the type and
    // id that were asked for.
    success: (answer, { type, id }) =>
      ViewActions.fetchSuccess({ ...answer, id, viewTemplate: type }),
    failure: () => ViewActions.fetchFailure(),
    ...reportOutcome,
  }),
  every(ViewActions.fetchNext, {
    async request({ attributes, id, type, rpp = 20 }) {
      const fetchNextPage = nextPages[attributes.type];
      if (!fetchNextPage) {
        const hint = 'is not supported yet, to make it work, add support in ktx-tessel';
        console.debug(`${attributes.type} ${hint}`);
        return undefined;
      }
      // The page's type and id go along with the new items, so that the reducer can find the page
      // to extend.
      const element = { attributes, id, viewTemplate: type };
      return { ...element, newElements: await fetchNextPage(element, rpp) };
    },
    subject: ({ type, id }) => `view ${type} ${id}`,
    isNextPage: true,
    // Undefined for an unsupported type, in which case no success action is sent.
    success: (next) => next && ViewActions.fetchNextSuccess(next),
    failure: () => ViewActions.fetchFailure(),
  }),
];
