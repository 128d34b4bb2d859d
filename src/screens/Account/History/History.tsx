import { useRef } from 'react';
import { FocusKeys } from '../../../focus/focusKeys';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { CardGrid } from '../CardGrid';
import { ListPage } from '../ListPage';
import type { GridPlace } from '../useGridPlace';
import { playFrom, renderVideoCard } from '../videoCards';
import { useHistory } from './useHistory';

const play = playFrom(ROUTE_NAMES.History);

/** What the viewer has watched, day by day. */
export function History() {
  const { rows, isFetching, hasFailed, retry, fetchNext, isFetchingNext } = useHistory();
  const place = useRef<GridPlace>(undefined);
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
        place={place}
      />
    </ListPage>
  );
}
