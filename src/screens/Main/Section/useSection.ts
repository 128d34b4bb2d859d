import { useCallback, useEffect } from 'react';
import { isEqual } from '../../../foundation/values';
import { ContentActions } from '../../../lib/store/content/actions';
import { defaultSectionLoadProps, getNextPageAction } from '../../../lib/store/content/loadProps';
import { refreshSection, sectionExists } from '../../../lib/store/content/refresh';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getState, getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';

/** A section's rows as the store holds them, and the ways to get more of them. */
export function useSection(section: string) {
  const { error, paging } = useStore((state) => ContentSelectors.getSection(state, section));
  const rowIds = useStore(
    (state) =>
      ContentSelectors.getSection(state, section).bucketIds.filter(
        (id) => ContentSelectors.getBucketById(state, id)?.contentList.length,
      ),
    isEqual,
  );

  const firstTitle = useStore(
    (state) => ContentSelectors.getBucketById(state, rowIds[0] ?? '')?.contentList[0],
  );

  useEffect(() => {
    if (!sectionExists(section)) refreshSection(section);
  }, [section]);

  const fetchRows = useCallback(() => {
    const { isFetchingNext, paging } = ContentSelectors.getSection(getState(), section);
    if (isFetchingNext || !paging.moreDataAvailable) return;
    getStore()?.dispatch(getNextPageAction(section, paging.lastSeen));
  }, [section]);

  const fetchTitles = useCallback(
    (bucketId: string) => {
      if (ContentSelectors.getBucketById(getState(), bucketId)?.isFetchingNext) return;
      const sectionProps = { ...defaultSectionLoadProps() };
      getStore()?.dispatch(
        ContentActions.fetchContentNextPageRequest({ section, bucketId, sectionProps }),
      );
    },
    [section],
  );

  const hasMore = paging.moreDataAvailable;
  return { rowIds, firstTitle, hasMore, hasFailed: error, fetchRows, fetchTitles };
}
