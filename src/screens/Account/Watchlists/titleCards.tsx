import type { ReactElement } from 'react';
import { PlaylistCard } from '../../../components/cards/PlaylistCard';
import { VideoCard } from '../../../components/cards/VideoCard';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Loader } from '../../../components/Loader';
import { getBaseVideoCardProps } from '../../../foundation/theme/cardLooks';
import { Styles } from '../../../foundation/theme/metrics';
import { transformBucketToVideoInfo } from '../../../lib/store/content/cardViews';
import { isContentPlaylist, isContentVodSeries } from '../../../lib/store/content/predicates';
import type { Entry } from './useWatchlist';

const { ICON_SIZE } = Styles;
const trashIcon = (
  <Icon name={IconName.TRASH} width={ICON_SIZE} height={ICON_SIZE} viewBox="0 0 40 40" />
);
const loader = <Loader size={ICON_SIZE} />;

/**
 * Returns a function that renders the card of a title. `getIcon` returns the icon that is displayed on
 * the card, if any.
 */
const createRenderer =
  (getIcon: (entry: Entry) => ReactElement | undefined) =>
  ({ item, focused }: { item: Entry; focused: boolean }) => {
    const icon = getIcon(item);
    if (isContentPlaylist(item) || isContentVodSeries(item)) {
      const look = { isPlaylistStyle: false, isPlaylistLandscape: true };
      return <PlaylistCard data={item} focused={focused} icon={icon} {...look} />;
    }
    const data = transformBucketToVideoInfo(item);
    return <VideoCard {...getBaseVideoCardProps()} data={data} focused={focused} icon={icon} />;
  };

export const renderCard = createRenderer(() => undefined);
export const renderRemovableCard = createRenderer(({ isBeingRemoved }) =>
  isBeingRemoved ? loader : trashIcon,
);
