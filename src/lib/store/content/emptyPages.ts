import type { AppAction } from '../core/actions';
import type { AppState } from '../slices';
import { type BucketAnswer, ContentActions, type SectionAnswer } from './actions';
import { defaultSectionLoadProps } from './loadProps';
import { transformBucketType } from './normalise';
import { hasCards } from './predicates';
import { contentReducer } from './reducer';
import type { PageRequest } from './requestPage';
import { ContentSelectors, type Row } from './selectors';
import { BucketType } from './vocabulary';

/**
 * Maximum number of pages in a row that are skipped because all their rows are empty. Afterwards, the
 * section ends. Otherwise, a service with nothing for this viewer would receive requests without end.
 */
export const MAX_SKIPPED_PAGES = 10;

/** Whether a row has something to display: cards or, in the guide, programmes. */
const hasContent = (row: Pick<Row, 'type' | 'contentList'>) =>
  row.type === BucketType.EPG
    ? row.contentList.some(({ programmes }) => programmes?.length)
    : hasCards(row);

/** Converts a row of a response, in which the list or some items may be missing, for `hasContent`. */
const toRow = ({ type, contentList }: BucketAnswer) => ({
  type: transformBucketType(type),
  contentList: (contentList ?? []).filter(Boolean),
});

/**
 * Returns the action that stores a page of a section. If all rows of the page are empty, as the first
 * ones may be for a new viewer, also returns the request for the next page. The list on the screen can't
 * request it: it only does so when the focus comes near its end, and an empty page has nothing to focus.
 */
export function storeAndSkip(
  page: AppAction<SectionAnswer & { section: string }>,
  { section, endpoint, bucketId, skippedPages = 0 }: PageRequest,
  state: AppState,
  isNext: boolean,
): AppAction[] {
  // Playlists and the viewer's own lists, which have an endpoint, consist of a single row.
  const isPageOfRows = !endpoint && !bucketId;
  const { payload } = page;
  const isEmpty = !payload?.buckets?.some((row) => row && hasContent(toRow(row)));
  if (!isPageOfRows || !isEmpty) return [page];
  if (skippedPages >= MAX_SKIPPED_PAGES) {
    const paging = { lastSeen: null, ...payload?.paging, moreDataAvailable: false };
    return [{ ...page, payload: { section, ...payload, paging } }];
  }

  // A reloaded first page is merged with the later pages that are already stored. They may have content,
  // or the section may end with them.
  const next = { ...state, content: contentReducer(state.content, page) };
  const hasLaterContent =
    !isNext && ContentSelectors.getSectionBucketsDenormalized(next, section).some(hasContent);
  if (hasLaterContent || !ContentSelectors.getSectionCanPaginate(next, section)) return [page];
  const sectionProps = defaultSectionLoadProps();
  const request = { section, sectionProps, skippedPages: skippedPages + 1 };
  return [page, ContentActions.fetchContentNextPageRequest(request)];
}
