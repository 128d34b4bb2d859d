import { selectorFactory } from '../core/selectors';
import { LiveEventSelectors } from '../liveEvent/selectors';
import { PopularTypes } from '../popular/actions';
import { PopularSelectors } from '../popular/selectors';
import { SearchSelectors } from '../search/selectors';
import type { AppState } from '../slices';
import type { ContentItem, Id } from './model';
import { ContentSelectors } from './selectors';
import { ContentSection, EContentType } from './vocabulary';

type Row = { contentList: ContentItem[] } | undefined;

/** The selectors of rows that are stored in other slices, by the id of the row. */
const otherSliceRows: Partial<Record<string, (state: AppState, bucketId: string) => Row>> = {
  [EContentType.LIVE]: LiveEventSelectors.getBucket,
  [PopularTypes.POPULAR_EVENTS]: PopularSelectors.getEventsState,
  [PopularTypes.POPULAR_VODS]: PopularSelectors.getVodsState,
  [ContentSection.SEARCH]: SearchSelectors.getData,
};

function contentRow(state: AppState, bucketId: string): Row {
  const bucket = ContentSelectors.getBucketById(state, bucketId);
  if (!bucket) return undefined;
  return { ...bucket, contentList: ContentSelectors.getContentList(state, bucket.contentList) };
}

/** Returns a row by its id, from the slice that contains it. */
export function getRowById(state: AppState, bucketId: string): Row {
  const readRow = otherSliceRows[bucketId] ?? contentRow;
  return readRow(state, bucketId);
}

/**
 * Returns a row without the item `excludedId`, or null if no items are left. If the row isn't loaded,
 * returns the live events instead.
 */
function getContentsByBucketId(state: AppState, bucketId: string, excludedId?: Id) {
  const row = getRowById(state, bucketId) ?? LiveEventSelectors.getBucket(state);
  const contentList = row.contentList.filter(({ id }) => id !== excludedId);
  return contentList.length > 0 ? { ...row, contentList } : null;
}

/**
 * @public Creates a selector that returns a row without one of its titles, for example to display the
 * videos related to the current one.
 */
export const makeGetContentsByBucketId = selectorFactory(getContentsByBucketId);
