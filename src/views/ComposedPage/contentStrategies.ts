import { ContentActions } from '../../lib/store/content/actions';
import type { ContentItem, Id } from '../../lib/store/content/model';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { ContentSection, Endpoints } from '../../lib/store/content/vocabulary';
import type { AppAction, WithCallback } from '../../lib/store/core/actions';
import type { PagingInfo } from '../../lib/store/core/paging';
import { SeasonActions } from '../../lib/store/season/actions';
import { SeasonSelectors } from '../../lib/store/season/selectors';
import type { AppState } from '../../lib/store/slices';
import { ComposedPageType } from './ComposedPageContext';

/** The loaded videos of a playlist or a season. */
interface ItemList extends Partial<PagingInfo> {
  items: ContentItem[];
  /** Whether the list has been loaded, even if it is empty. */
  isKnown: boolean;
  isFetching: boolean;
  isFetchingNext: boolean;
}

interface ContentStrategy {
  read(state: AppState, id: Id): ItemList;
  firstPage(id: Id, callback: WithCallback['callback']): AppAction;
  nextPage(id: Id): AppAction;
}

const playlistRequest = (id: Id) => ({
  section: ContentSection.PLAYLIST,
  bucketId: `PLAYLIST.${id}`,
  endpoint: Endpoints.PLAYLIST,
  sectionProps: { resultPerPage: 25 },
  id,
});

/**
 * Functions that read and request the videos of a page, by the type of the page. `VOD` is missing,
 * because the page of a film has no list of videos.
 */
export const contentStrategies: ReadonlyMap<unknown, ContentStrategy> = new Map<
  unknown,
  ContentStrategy
>([
  [
    ComposedPageType.PLAYLIST,
    {
      read(state, id) {
        const { data, isFetching } = ContentSelectors.getPlaylistInfoById(state, id);
        const { vods: items = [], paging, isFetchingNext = false } = data?.videos ?? {};
        return { items, ...paging, isKnown: Boolean(data), isFetching, isFetchingNext };
      },
      firstPage: (id, callback) =>
        ContentActions.fetchContentRequest({ ...playlistRequest(id), callback }),
      nextPage: (id) => ContentActions.fetchContentNextPageRequest(playlistRequest(id)),
    },
  ],
  [
    ComposedPageType.SEASON,
    {
      read(state, id) {
        const { isFetching, isFetchingNext } = SeasonSelectors.getState(state);
        const season = SeasonSelectors.getSeasonById(state, id);
        const { episodes: items = [], paging } = season ?? {};
        return { items, ...paging, isKnown: Boolean(season), isFetching, isFetchingNext };
      },
      firstPage: (seasonId, callback) => SeasonActions.fetchRequest({ seasonId, callback }),
      nextPage: (seasonId) => SeasonActions.fetchNextRequest({ seasonId }),
    },
  ],
]);
