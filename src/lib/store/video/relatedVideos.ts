import { AthleteSelectors } from '../athletes';
import { transformEPGContentToVods } from '../content/cardViews';
import type { ContentItem, Id } from '../content/model';
import { isContentEPG } from '../content/predicates';
import { getRowById } from '../content/rowById';
import { ContentSelectors } from '../content/selectors';
import { EContentType } from '../content/vocabulary';
import { LiveEventSelectors } from '../liveEvent/selectors';
import { SeasonSelectors } from '../season/selectors';
import type { AppState } from '../slices';
import { WatchlistSelectors } from '../watchlist/selectors';
import { isDetailedWatchlist } from '../watchlist/shapes';

type Source = (state: AppState, id: string) => ContentItem[] | undefined;

/** Selectors for the videos of a list, by the type of the list, such as "SEASON". */
const sources: Partial<Record<string, Source>> = {
  BUCKET: (state, id) => getRowById(state, id)?.contentList,
  PLAYLIST: (state, id) => getRowById(state, `PLAYLIST.${id}`)?.contentList,
  SEASON: (state, id) => SeasonSelectors.getSeasonById(state, id)?.episodes,
  ATHLETE: (state) => AthleteSelectors.getSelectedAthleteState(state)?.videos?.contentItems,
  EPG: (state, id) => {
    const channel = ContentSelectors.getContent(state, `${EContentType.EPG}.${id}`);
    return channel && isContentEPG(channel) ? transformEPGContentToVods(channel) : undefined;
  },
  WATCHLIST: (state, id) => {
    const watchlist = WatchlistSelectors.getWatchlistById(state, id);
    return isDetailedWatchlist(watchlist) ? watchlist?.content : undefined;
  },
};

/**
 * Returns the other videos of the list in which the viewer found the current video. If that list is
 * empty or not in the store, returns the live events. If no list is given, returns no videos.
 */
export function getRelatedVideos(
  state: AppState,
  sourceKind?: string,
  sourceId?: Id,
  currentVideoId?: Id,
): ContentItem[] {
  if (!sourceKind || !sourceId) return [];
  const found = sources[sourceKind]?.(state, String(sourceId));
  const videos = found?.length ? found : LiveEventSelectors.getData(state);
  return videos.filter(({ id }) => id !== currentVideoId);
}
