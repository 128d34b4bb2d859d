import { ContentSelectors, type Row } from '../../lib/store/content/selectors';
import { BucketType, ContentSection, OriginalBucketType } from '../../lib/store/content/vocabulary';
import { PopularSelectors } from '../../lib/store/popular/selectors';
import { SearchSelectors } from '../../lib/store/search/selectors';
import type { AppState } from '../../lib/store/slices';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { getSearchTitle, isEmptySearchBucket } from './searchFilters';

/** The title of each row here is the key of a text. */
const titled = (row: Row, title: string): Row => ({
  ...row,
  rowTypeData: { ...row.rowTypeData, title },
});

const getPopularRows = (state: AppState): Row[] =>
  [PopularSelectors.getEventsState(state), PopularSelectors.getVodsState(state)].filter(
    ({ contentList }) => contentList.length > 0,
  );

const getFoundRows = (state: AppState): Row[] =>
  SearchSelectors.getBuckets(state)
    .filter((row) => !isEmptySearchBucket(row))
    .map((row) => titled(row, getSearchTitle(row)));

const preferred: BucketType[] = [BucketType.VOD, BucketType.VOD_PLAYLIST, BucketType.SEASONS];

/** What the viewer has watched or put aside says nothing of others. */
const ownRows: (string | undefined)[] = [
  OriginalBucketType.VOD_RESUME,
  OriginalBucketType.VOD_FAVOURITES,
  OriginalBucketType.WATCHLIST,
  OriginalBucketType.DYNAMIC_WATCHLIST,
  OriginalBucketType.LIST_OF_WATCHLISTS,
];

function getRowOfHome(state: AppState): Row | undefined {
  const rows = ContentSelectors.getSectionBucketsDenormalized(state, ContentSection.HOME).filter(
    ({ originalType }) => !ownRows.includes(originalType),
  );
  const [row = rows[0]] = preferred.flatMap((type) => rows.find((one) => one.type === type) ?? []);
  return row && titled(row, TRANSLATION_LABELS.POPULAR_VIDEOS);
}

/** Something to choose from while there is nothing else. It is another row than the one that it shows. */
function getFallback(state: AppState): Row[] {
  const row = getPopularRows(state)[0] ?? getRowOfHome(state);
  return row ? [{ ...row, bucketId: `${row.bucketId}-SEARCH_FALLBACK`, paging: undefined }] : [];
}

export interface Results {
  query: string;
  rows: Row[];
  /** Why the rows are not those that the viewer searched for. */
  notice?: 'loading' | 'failed' | 'nothing';
}

/** What stands below the field: what the text found, or what most viewers watch while there is none. */
export function getResults(state: AppState): Results {
  const search = SearchSelectors.getState(state);
  const query = search?.query ?? '';
  const rows = query ? getFoundRows(state) : getPopularRows(state);
  if (rows.length > 0) return { query, rows };
  const { isFetching, error } = (query ? search : PopularSelectors.getVodsState(state)) ?? {};
  // What stands in for popular rows that failed stays while they are asked for again.
  if (!query && isFetching && !error) return { query, rows, notice: 'loading' };
  const fallback = getFallback(state);
  if (!query && fallback.length > 0) return { query, rows: fallback };
  return {
    query,
    rows: fallback,
    notice: (isFetching && 'loading') || (error && 'failed') || 'nothing',
  };
}
