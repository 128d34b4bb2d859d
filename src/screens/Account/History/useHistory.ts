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
import { useOwnVideos } from '../useOwnVideos';
import { dateRows } from './dateRows';

const request = { section: ContentSection.HISTORY, endpoint: Endpoints.HISTORY };
const list = { ...request, moreEvent: HistoryEvents.LOAD_MORE };

const getVideos = (state: AppState) =>
  ContentSelectors.getSectionBucketsDenormalized(state, request.section).flatMap(
    ({ contentList }) => contentList.filter(isContentVod),
  );

/** What the viewer has watched. What they watch from here keeps its place until the next visit. */
export function useHistory() {
  const videos = useStore(getVideos);
  const { isFetching, ...rest } = useOwnVideos(list);
  const [found] = useState(() => new Map<Id, ContentItem['watchedAt']>());
  const rows = useMemo(() => {
    if (isFetching) {
      found.clear();
      return [];
    }
    for (const { id, watchedAt } of videos) if (!found.has(id)) found.set(id, watchedAt);
    const days = groupVideosByDay(videos, ({ id }) => found.get(id));
    return dateRows(days, ACCOUNT_PAGE_CARDS_PER_ROW);
  }, [videos, isFetching, found]);
  return { ...rest, rows, isFetching, retry: fetchHistory };
}
