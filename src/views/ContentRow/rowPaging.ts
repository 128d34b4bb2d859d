import { customisation } from '../../foundation/customisation';
import { Styles } from '../../foundation/theme/metrics';
import { ContentActions } from '../../lib/store/content/actions';
import { BUCKETS_PER_PAGE, defaultSectionLoadProps } from '../../lib/store/content/loadProps';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { getState, getStore } from '../../lib/store/core/holder';
import type { Cursor } from '../../lib/store/core/paging';

const WAIT = Styles.DEVICE_WIDTH <= 1440 ? 500 : 2000;

let waiting: { bucketId: string; timer: ReturnType<typeof setTimeout> } | undefined;

/**
 * Asks for the next titles of a row a while after the viewer came near its end. There is one wait for
 * all rows: who runs past their ends is interested in the last one alone.
 */
export function fetchMoreOfRow(section: string, bucketId: string, fetchNextPage?: () => void) {
  // Who presses on at the end must not put it off.
  if (waiting?.bucketId === bucketId) return;
  clearTimeout(waiting?.timer);
  const timer = setTimeout(() => {
    waiting = undefined;
    if (fetchNextPage) {
      fetchNextPage();
      return;
    }
    // It is on its way already for a viewer who moves on among the last cards.
    if (ContentSelectors.getBucketById(getState(), bucketId)?.isFetchingNext) return;
    const { displayGeoblocked } = defaultSectionLoadProps();
    const sectionProps = { resultPerPage: 15, displayGeoblocked };
    getStore()?.dispatch(
      ContentActions.fetchContentNextPageRequest({ section, bucketId, sectionProps }),
    );
  }, WAIT);
  waiting = { bucketId, timer };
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
