import { useMemo, useRef } from 'react';
import { FocusKeys } from '../../../focus/focusKeys';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { CardGrid } from '../CardGrid';
import { getGridVideoRows } from '../getGridVideoRows';
import { ListPage } from '../ListPage';
import type { GridPlace } from '../useGridPlace';
import { playFrom, renderVideoCard } from '../videoCards';
import { useFavourites } from './useFavourites';

const play = playFrom(ROUTE_NAMES.Favourite);

/** The videos that the viewer has marked. */
export function Favourite() {
  const { videos, isFetching, hasFailed, retry, fetchNext, isFetchingNext } = useFavourites();
  const rows = useMemo(() => getGridVideoRows(videos, ACCOUNT_PAGE_CARDS_PER_ROW), [videos]);
  const place = useRef<GridPlace>(undefined);
  return (
    <ListPage
      title="favourites"
      testID="favourite-screen-title"
      isFetching={isFetching}
      hasFailed={hasFailed}
      isEmpty={rows.length === 0}
      onRetry={retry}
    >
      <CardGrid
        rows={rows}
        rowKey={FocusKeys.FAVOURITES_SUFFIX}
        cardKey={FocusKeys.FAVOURITE_VIDEO_CARD}
        renderCard={renderVideoCard}
        onCardPress={play}
        fetchNext={fetchNext}
        isFetchingNext={isFetchingNext}
        place={place}
      />
    </ListPage>
  );
}
