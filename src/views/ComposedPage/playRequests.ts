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

type VideoToPlay = PlayVideoRequest['content'];

/** The playlist or season that contains a video. */
interface VideoList {
  id: Id;
  type: unknown;
}

/**
 * Returns the fields of a play request that identify the video's playlist or season. The player then
 * continues with the next video of this list.
 */
const getListFields = ({ id, type }: VideoList) =>
  type === ComposedPageType.SEASON
    ? { seasonId: id, type: EContentType.VOD_SEASON }
    : { playlistId: id, type: EContentType.VOD_PLAYLIST };

/** Returns what to play after a press on a card, or undefined if the card isn't a video. */
export function getVideoOfCard(item: ContentItem, list: VideoList): VideoToPlay | undefined {
  if (isContentEPG(item) || isContentSectionLink(item) || isContentPlaylist(item)) return undefined;
  const { season } = item.episodeInformation ?? {};
  const listOfVideo = season === undefined ? list : { id: season, type: ComposedPageType.SEASON };
  return {
    ...item,
    state: getVideoPlaybackState(item),
    // Don't add the list to a live event, so that no other video plays after the event.
    ...(isContentVod(item) && getListFields(listOfVideo)),
    ...getLockedState(item),
  };
}

/**
 * Returns the video that the play button of a playlist or a season starts. If the video isn't among the
 * loaded `items`, the result doesn't tell whether it is locked.
 */
export function getVideoOfButton(videoId: Id, list: VideoList, items: ContentItem[]): VideoToPlay {
  const video = items.find(({ id }) => id === videoId);
  return { id: videoId, ...getListFields(list), ...(video && getLockedState(video)) };
}
