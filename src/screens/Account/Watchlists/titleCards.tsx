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
const trash = (
  <Icon name={IconName.TRASH} width={ICON_SIZE} height={ICON_SIZE} viewBox="0 0 40 40" />
);
const leaving = <Loader size={ICON_SIZE} />;

/** Makes the function that draws titles of any kind, as the rows of a section show them. */
const cardsWith =
  (iconOf: (entry: Entry) => ReactElement | undefined) =>
  ({ item, focused }: { item: Entry; focused: boolean }) => {
    const icon = iconOf(item);
    if (isContentPlaylist(item) || isContentVodSeries(item)) {
      const look = { isPlaylistStyle: false, isPlaylistLandscape: true };
      return <PlaylistCard data={item} focused={focused} icon={icon} {...look} />;
    }
    const data = transformBucketToVideoInfo(item);
    return <VideoCard {...getBaseVideoCardProps()} data={data} focused={focused} icon={icon} />;
  };

export const renderCard = cardsWith(() => undefined);
export const renderRemovableCard = cardsWith(({ isLeaving }) => (isLeaving ? leaving : trash));
