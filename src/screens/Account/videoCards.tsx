import { weakMapMemoize } from 'reselect';
import { VideoCard } from '../../components/cards/VideoCard';
import { getBaseVideoCardProps } from '../../foundation/theme/cardLooks';
import { transformBucketToVideoInfo } from '../../lib/store/content/cardViews';
import type { ContentItem } from '../../lib/store/content/model';
import { getVideoPlaybackState } from '../../lib/store/content/playback';
import type { RouteName } from '../../navigation/routes';
import { playVideoHandler } from '../../views/Video/playEntry';

const videoInfoOf = weakMapMemoize(transformBucketToVideoInfo);

export const renderVideoCard = ({ item, focused }: { item: ContentItem; focused: boolean }) => (
  <VideoCard
    {...getBaseVideoCardProps()}
    data={videoInfoOf(item)}
    focused={focused}
    showEpisodeNumber
  />
);

/** Makes the handler of a press on a video of this screen. */
export const playFrom = (screen: RouteName) => (item: ContentItem) => {
  const { id, type, subEvents } = item;
  const content = { id, type, subEvents, state: getVideoPlaybackState(item) };
  playVideoHandler({ adConfig: { iuLevelFour: screen }, content });
};
