import { useEffect, useMemo, useState } from 'react';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { FavoritesEvents } from '../../../foundation/analytics/analyticsEvents';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { ContentSection, Endpoints } from '../../../lib/store/content/vocabulary';
import { getState } from '../../../lib/store/core/holder';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { fetchFavourites } from '../accountNavigation';
import { getGridVideoRows } from '../getGridVideoRows';
import { useVideoList } from '../useVideoList';

const section = ContentSection.FAVOURITE;
const listOptions = {
  section,
  endpoint: Endpoints.FAVOURITE,
  moreEvent: FavoritesEvents.LOAD_MORE,
};

const getVideos = (state: AppState) =>
  ContentSelectors.getSectionBucketsDenormalized(state, section)[0]?.contentList;

/** Returns the viewer's favourites, and reloads them each time the viewer comes back to the screen. */
export function useFavourites() {
  const videos = useStore(getVideos);
  const { isFetching, ...rest } = useVideoList(listOptions);
  const isScreenFocused = useIsScreenFocused();
  const [wasLeft, setWasLeft] = useState(false);
  if (!isScreenFocused && !wasLeft) setWasLeft(true);

  useEffect(() => {
    if (!isScreenFocused || !wasLeft) return;
    setWasLeft(false);
    // Don't send a second request if the viewer has come back by pressing the tab in the menu: this
    // press has already requested the favourites.
    if (!ContentSelectors.getSection(getState(), section).isFetching) fetchFavourites();
  }, [isScreenFocused, wasLeft]);
  const rows = useMemo(() => getGridVideoRows(videos, ACCOUNT_PAGE_CARDS_PER_ROW), [videos]);
  return { ...rest, rows, isFetching: isFetching || wasLeft, retry: fetchFavourites };
}
