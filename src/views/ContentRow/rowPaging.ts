import { customisation } from '../../foundation/customisation';
import { Styles } from '../../foundation/theme/metrics';
import { ContentActions } from '../../lib/store/content/actions';
import { BUCKETS_PER_PAGE, defaultSectionLoadProps } from '../../lib/store/content/loadProps';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { getState, getStore } from '../../lib/store/core/holder';
import type { Cursor } from '../../lib/store/core/paging';

/**
 * Minimum time between two requests for more titles, in milliseconds. It limits the number of requests
 * while the viewer passes the ends of many rows.
 */
const REQUEST_INTERVAL_MS = Styles.DEVICE_WIDTH <= 1440 ? 500 : 2000;

interface Row {
  section: string;
  bucketId: string;
  /** Returns the current number of titles in the row. */
  count(): number;
  /** Requests the next titles of a row that doesn't belong to a section. */
  fetchNextPage?: () => void;
}

let lastRequestTime = Number.NEGATIVE_INFINITY;
let isScheduled = false;
let latest: { row: Row; length: number };

function fetchMoreOfLatest() {
  isScheduled = false;
  const { row, length } = latest;
  // Send no request if the row has received more titles since `fetchMoreOfRow` was called.
  if (row.count() > length) return;
  const { section, bucketId, fetchNextPage } = row;
  // Send no second request while the first one is pending.
  if (ContentSelectors.getBucketById(getState(), bucketId)?.isFetchingNext) return;
  lastRequestTime = performance.now();
  if (fetchNextPage) {
    fetchNextPage();
    return;
  }
  const { displayGeoblocked } = defaultSectionLoadProps();
  const sectionProps = { resultPerPage: 15, displayGeoblocked };
  getStore()?.dispatch(
    ContentActions.fetchContentNextPageRequest({ section, bucketId, sectionProps }),
  );
}

/**
 * Requests the next titles of a row. Within `REQUEST_INTERVAL_MS` after a request, the next one is
 * delayed and only sent for the latest row.
 */
export function fetchMoreOfRow(row: Row) {
  latest = { row, length: row.count() };
  if (isScheduled) return;
  isScheduled = true;
  setTimeout(
    fetchMoreOfLatest,
    Math.max(0, lastRequestTime + REQUEST_INTERVAL_MS - performance.now()),
  );
}

export function fetchMoreRows(section: string, lastSeen: Cursor) {
  const { displayGeoblocked } = defaultSectionLoadProps();
  const sectionProps = {
    bucketPerPage: BUCKETS_PER_PAGE,
    resultPerPage: customisation().resultsPerPage,
    displayGeoblocked,
    ...(lastSeen && { lastSeen }),
  };
  getStore()?.dispatch(ContentActions.fetchContentNextPageRequest({ section, sectionProps }));
}
