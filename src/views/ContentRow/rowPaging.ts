import { customisation } from '../../foundation/customisation';
import { Styles } from '../../foundation/theme/metrics';
import { ContentActions } from '../../lib/store/content/actions';
import { BUCKETS_PER_PAGE, defaultSectionLoadProps } from '../../lib/store/content/loadProps';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { getState, getStore } from '../../lib/store/core/holder';
import type { Cursor } from '../../lib/store/core/paging';

/** There is one request in this time, however many rows the viewer runs along. */
const WAIT = Styles.DEVICE_WIDTH <= 1440 ? 500 : 2000;

interface Row {
  section: string;
  bucketId: string;
  /** How many titles it has by now. */
  count(): number;
  /** For a row that is none of a section. */
  fetchNextPage?: () => void;
}

let askedAt = Number.NEGATIVE_INFINITY;
let isWaiting = false;
let last: { row: Row; length: number };

function ask() {
  isWaiting = false;
  const { row, length } = last;
  // What the viewer came near the end of has gone on since.
  if (row.count() > length) return;
  const { section, bucketId, fetchNextPage } = row;
  // It is on its way already for a viewer who moves on among the last cards.
  if (ContentSelectors.getBucketById(getState(), bucketId)?.isFetchingNext) return;
  askedAt = performance.now();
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
 * Asks for the next titles of a row when the viewer comes near its end. What follows too soon waits, and
 * of that only the last: who runs past the ends of rows is interested in no other.
 */
export function fetchMoreOfRow(row: Row) {
  last = { row, length: row.count() };
  if (isWaiting) return;
  isWaiting = true;
  setTimeout(ask, Math.max(0, askedAt + WAIT - performance.now()));
}

/** Asks for the rows after those that a section has. */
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
