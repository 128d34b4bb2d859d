import type { ContentItem, Id } from '../../lib/store/content/model';
import { getVideoPlaybackState } from '../../lib/store/content/playback';
import {
  isContentEPG,
  isContentPlaylist,
  isContentSectionLink,
  isContentVod,
} from '../../lib/store/content/predicates';
import { EContentType } from '../../lib/store/content/vocabulary';
import { getLockedState } from '../Video/access';
import type { PlayVideoRequest } from '../Video/playEntry';
import { ComposedPageType } from './ComposedPageContext';

type Played = PlayVideoRequest['content'];

/** A playlist or a season. */
interface List {
  id: Id;
  type: unknown;
}

/** As which part of its list a video plays: what follows it there comes next. */
const placeIn = ({ id, type }: List) =>
  type === ComposedPageType.SEASON
    ? { seasonId: id, type: EContentType.VOD_SEASON }
    : { playlistId: id, type: EContentType.VOD_PLAYLIST };

/** What a press on a card of a row plays; nothing for cards that are no videos. */
export function playedFromRow(item: ContentItem, list: List): Played | undefined {
  if (isContentEPG(item) || isContentSectionLink(item) || isContentPlaylist(item)) return undefined;
  const { season } = item.episodeInformation ?? {};
  const place = season === undefined ? list : { id: season, type: ComposedPageType.SEASON };
  return {
    ...item,
    state: getVideoPlaybackState(item),
    // A live event plays by itself.
    ...(isContentVod(item) && placeIn(place)),
    ...getLockedState(item),
  };
}

/** What the button of a playlist or a season plays: not always the first of its videos. */
export function playedFromButton(videoId: Id, list: List, items: ContentItem[]): Played {
  const video = items.find(({ id }) => id === videoId);
  return { id: videoId, ...placeIn(list), ...(video && getLockedState(video)) };
}
