import { useMemo } from 'react';
import { FocusKeys } from '../../../focus/focusKeys';
import { HistoryEvents } from '../../../foundation/analytics/analyticsEvents';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import { ContentActions } from '../../../lib/store/content/actions';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { ContentSection, Endpoints } from '../../../lib/store/content/vocabulary';
import { getStore } from '../../../lib/store/core/holder';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { CardGrid } from '../CardGrid';
import { ListPage } from '../ListPage';
import { useOwnVideos } from '../useOwnVideos';
import { playFrom, renderVideoCard } from '../videoCards';
import { dateRows } from './dateRows';

const request = { section: ContentSection.HISTORY, endpoint: Endpoints.HISTORY };
const list = { ...request, moreEvent: HistoryEvents.LOAD_MORE };

const play = playFrom(ROUTE_NAMES.History);
const retry = () => getStore()?.dispatch(ContentActions.fetchContentRequest(request));
const getDays = (state: AppState) => ContentSelectors.getDayGroups(state, request.section);

/** What the viewer has watched, day by day. */
export function History() {
  const days = useStore(getDays);
  const rows = useMemo(() => dateRows(days, ACCOUNT_PAGE_CARDS_PER_ROW), [days]);
  const { isFetching, hasFailed, fetchNext, isFetchingNext } = useOwnVideos(list);
  return (
    <ListPage
      title="history"
      testID="history-screen-title"
      isFetching={isFetching}
      hasFailed={hasFailed}
      isEmpty={rows.length === 0}
      onRetry={retry}
    >
      <CardGrid
        rows={rows}
        rowKey={FocusKeys.HISTORY_SUFFIX}
        cardKey={FocusKeys.HISTORY_VIDEO_CARD}
        renderCard={renderVideoCard}
        onCardPress={play}
        fetchNext={fetchNext}
        isFetchingNext={isFetchingNext}
      />
    </ListPage>
  );
}
