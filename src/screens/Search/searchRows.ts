import { hasCards } from '../../lib/store/content/predicates';
import { ContentSelectors, type Row } from '../../lib/store/content/selectors';
import { BucketType, ContentSection, OriginalBucketType } from '../../lib/store/content/vocabulary';
import { PopularSelectors } from '../../lib/store/popular/selectors';
import { SearchSelectors } from '../../lib/store/search/selectors';
import type { AppState } from '../../lib/store/slices';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { getSearchTitle, isEmptySearchBucket } from './searchFilters';

/** Returns the row with another title, which is a label key. */
const withTitle = (row: Row, title: string): Row => ({
  ...row,
  rowTypeData: { ...row.rowTypeData, title },
});

const getPopularRows = (state: AppState): Row[] =>
  [PopularSelectors.getEventsState(state), PopularSelectors.getVodsState(state)].filter(
    ({ contentList }) => contentList.length > 0,
  );

/** Hides the texts on the cards of series. The cards then display the picture with the series' title. */
const withTitlePictures = (row: Row): Row =>
  row.bucketId === 'search-series-bucket'
    ? { ...row, rowTypeData: { ...row.rowTypeData, hideMetadata: true } }
    : row;

const getResultRows = (state: AppState): Row[] =>
  SearchSelectors.getBuckets(state)
    .filter((row) => !isEmptySearchBucket(row))
    .map((row) => withTitlePictures(withTitle(row, getSearchTitle(row))));

const preferredTypes: BucketType[] = [BucketType.VOD, BucketType.VOD_PLAYLIST, BucketType.SEASONS];

/**
 * Types of rows with titles that the viewer has watched or saved. Such rows aren't suitable as a row of
 * popular titles.
 */
const personalRowTypes: (string | undefined)[] = [
  OriginalBucketType.VOD_RESUME,
  OriginalBucketType.VOD_FAVOURITES,
  OriginalBucketType.WATCHLIST,
  OriginalBucketType.DYNAMIC_WATCHLIST,
  OriginalBucketType.LIST_OF_WATCHLISTS,
];

function getRowOfHome(state: AppState): Row | undefined {
  const rows = ContentSelectors.getSectionBucketsDenormalized(state, ContentSection.HOME).filter(
    (row) => hasCards(row) && !personalRowTypes.includes(row.originalType),
  );
  const [row = rows[0]] = preferredTypes.flatMap(
    (type) => rows.find((one) => one.type === type) ?? [],
  );
  return row && withTitle(row, TRANSLATION_LABELS.POPULAR_VIDEOS);
}

/**
 * Returns a row to display while there are no results: popular titles or, if these are missing, a row
 * of Home.
 */
function getFallback(state: AppState): Row[] {
  const row = getPopularRows(state)[0] ?? getRowOfHome(state);
  // Change the id and remove the paging, so that the end of this row doesn't request further titles.
  return row ? [{ ...row, bucketId: `${row.bucketId}-SEARCH_FALLBACK`, paging: undefined }] : [];
}

export interface Results {
  query: string;
  rows: Row[];
  /**
   * The notice above `rows` if the requested titles are missing: they are loading, have failed to load,
   * or don't exist.
   */
  notice?: 'loading' | 'failed' | 'nothing';
}

/**
 * Returns the rows below the search field, and the notice above them. If there are no results, the only
 * row contains popular titles or titles of Home.
 */
export function getResults(state: AppState): Results {
  const search = SearchSelectors.getState(state);
  const query = search?.query ?? '';
  const rows = query ? getResultRows(state) : getPopularRows(state);
  if (rows.length > 0) return { query, rows };
  const { isFetching, error } = (query ? search : PopularSelectors.getVodsState(state)) ?? {};
  // Show the loading indicator when popular titles are loaded for the first time, but not during
  // retries.
  if (!query && isFetching && !error) return { query, rows, notice: 'loading' };
  const fallback = getFallback(state);
  if (!query && fallback.length > 0) return { query, rows: fallback };
  return {
    query,
    rows: fallback,
    notice: (isFetching && 'loading') || (error && 'failed') || 'nothing',
  };
}
