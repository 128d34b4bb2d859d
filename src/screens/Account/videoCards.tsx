/*
 * Turns a content item into what a grid needs to show and play it: one function draws the card,
 * the other makes the handler for a press.
 */
import { weakMapMemoize } from 'reselect';
import { VideoCard } from '../../components/cards/VideoCard';
import { getBaseVideoCardProps } from '../../foundation/theme/cardLooks';
import { transformBucketToVideoInfo } from '../../lib/store/content/cardViews';
import type { ContentItem } from '../../lib/store/content/model';
import { getVideoPlaybackState } from '../../lib/store/content/playback';
import type { RouteName } from '../../navigation/routes';
import { playVideoHandler } from '../../views/Video/playEntry';

/**
 * Returns the same object for the same item, so a card that is rendered again, for instance
 * because `focused` changed, gets unchanged `data`.
 */
const getVideoInfo = weakMapMemoize(transformBucketToVideoInfo);

export const renderVideoCard = ({ item, focused }: { item: ContentItem; focused: boolean }) => (
  <VideoCard
    {...getBaseVideoCardProps()}
    data={getVideoInfo(item)}
    focused={focused}
    showEpisodeNumber
  />
);

/**
 * Returns the press handler for videos on a screen. The screen's name is used to request
 * advertisements.
 */
export const createPlayHandler = (screen: RouteName) => (item: ContentItem) => {
  const { id, type, subEvents } = item;
  // The playback state is read at the press, not when the handler is created.
  const content = { id, type, subEvents, state: getVideoPlaybackState(item) };
  playVideoHandler({ adConfig: { iuLevelFour: screen }, content });
};
