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

/** Rows that other slices hold, by their ids. */
const rowsOfOthers: Partial<Record<string, (state: AppState, bucketId: string) => Row>> = {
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

/** Any row of the client, whichever slice holds it. */
export function getRowById(state: AppState, bucketId: string): Row {
  const readRow = rowsOfOthers[bucketId] ?? contentRow;
  return readRow(state, bucketId);
}

/** A row without one of its items; the live events where there is no such row. */
function getContentsByBucketId(state: AppState, bucketId: string, leftOut?: Id) {
  const row = getRowById(state, bucketId) ?? LiveEventSelectors.getBucket(state);
  const contentList = row.contentList.filter(({ id }) => id !== leftOut);
  return contentList.length > 0 ? { ...row, contentList } : null;
}

/** @public For what is offered beside one title: its row without it. */
export const makeGetContentsByBucketId = selectorFactory(getContentsByBucketId);
