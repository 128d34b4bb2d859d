import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import type { AnalyticsEvent } from '../../foundation/analytics/AnalyticsProvider';
import { removeProtectedData } from '../../foundation/analytics/removeProtectedData';
import { ContentActions } from '../../lib/store/content/actions';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { EContentType } from '../../lib/store/content/vocabulary';
import { getState, getStore } from '../../lib/store/core/holder';
import { useStore } from '../../lib/store/useStore';
import { useRenewal } from '../Main/Section/useRenewal';

interface List {
  section: string;
  endpoint: string;
  /** The analytics event for loading the next page. */
  moreEvent: AnalyticsEvent;
}

/**
 * Keeps a list of the viewer's videos, such as the history, up to date. Returns its loading state and a
 * function that loads the next page.
 */
export function useVideoList({ section, endpoint, moreEvent }: List) {
  const track = useTrack();
  useRenewal(section);
  const bucketId = `${EContentType.VOD}.${section}`;
  const state = useStore((state) => {
    const row = ContentSelectors.getBucketById(state, bucketId);
    const { isFetching, isAnswered } = ContentSelectors.getSection(state, section);
    return {
      isFetching,
      isNew: !isAnswered,
      hasFailed: ContentSelectors.hasSectionFailed(state, section) || Boolean(row?.error),
      isFetchingNext: Boolean(row?.isFetchingNext),
    };
  });
  return {
    ...state,
    fetchNext() {
      const row = ContentSelectors.getBucketById(getState(), bucketId);
      // Don't request a page that is pending already: the grid calls this function each time a card
      // near the grid's end gets the focus.
      if (!row?.paging?.moreDataAvailable || row.isFetchingNext) return;
      const request = { bucketId, endpoint, section };
      track(moreEvent, removeProtectedData(request));
      getStore()?.dispatch(ContentActions.fetchContentNextPageRequest(request));
    },
  };
}
