import { useMemo, useState } from 'react';
import { HistoryEvents } from '../../../foundation/analytics/analyticsEvents';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import type { ContentItem, Id } from '../../../lib/store/content/model';
import { groupVideosByDay } from '../../../lib/store/content/playback';
import { isContentVod } from '../../../lib/store/content/predicates';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { ContentSection, Endpoints } from '../../../lib/store/content/vocabulary';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { fetchHistory } from '../accountNavigation';
import { useVideoList } from '../useVideoList';
import { createDateRows } from './createDateRows';

const request = { section: ContentSection.HISTORY, endpoint: Endpoints.HISTORY };
const listOptions = { ...request, moreEvent: HistoryEvents.LOAD_MORE };

const getVideos = (state: AppState) =>
  ContentSelectors.getSectionBucketsDenormalized(state, request.section).flatMap(
    ({ contentList }) => contentList.filter(isContentVod),
  );

/**
 * Returns the videos that the viewer has watched, grouped by day. If the viewer continues a video from
 * this list, its card stays under the old date, so that the cards don't move. The date is updated when
 * the history is loaded again.
 */
export function useHistory() {
  const videos = useStore(getVideos);
  const { isFetching, ...rest } = useVideoList(listOptions);
  const [initialDates] = useState(() => new Map<Id, ContentItem['watchedAt']>());
  const rows = useMemo(() => {
    if (isFetching) {
      initialDates.clear();
      return [];
    }
    for (const { id, watchedAt } of videos)
      if (!initialDates.has(id)) initialDates.set(id, watchedAt);
    const days = groupVideosByDay(videos, ({ id }) => initialDates.get(id));
    return createDateRows(days, ACCOUNT_PAGE_CARDS_PER_ROW);
  }, [videos, isFetching, initialDates]);
  return { ...rest, rows, isFetching, retry: fetchHistory };
}
