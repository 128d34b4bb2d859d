import { View } from 'react-native';
import { VideoCard } from '../../../components/cards/VideoCard';
import { ScreenTitle } from '../../../components/ScreenTitle';
import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { getBaseVideoCardProps } from '../../../foundation/theme/cardLooks';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import { noop } from '../../../foundation/values';
import { transformBucketToVideoInfo } from '../../../lib/store/content/cardViews';
import type { ContentItem } from '../../../lib/store/content/model';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { ContentSection } from '../../../lib/store/content/vocabulary';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { CardGrid } from '../CardGrid';
import { getGridVideoRows } from '../getGridVideoRows';
import { styles } from '../styles';

const getVideos = (state: AppState) =>
  ContentSelectors.getSectionBucketsDenormalized(state, ContentSection.FAVOURITE)[0]?.contentList;

const renderCard = ({ item, focused }: { item: ContentItem; focused: boolean }) => (
  <VideoCard
    {...getBaseVideoCardProps()}
    data={transformBucketToVideoInfo(item)}
    focused={focused}
  />
);

export function FavouriteContainer() {
  const videos = useStore(getVideos);
  return (
    <ScreenContainer screenName={ROUTE_NAMES.Favourite} isAccountScreen>
      <View style={styles.container}>
        <ScreenTitle title="favourites" />
        <CardGrid
          rows={getGridVideoRows(videos, ACCOUNT_PAGE_CARDS_PER_ROW)}
          rowKey={FocusKeys.FAVOURITES_SUFFIX}
          cardKey={FocusKeys.FAVOURITE_VIDEO_CARD}
          renderCard={renderCard}
          onCardPress={noop}
          fetchNext={noop}
          isFetchingNext={false}
        />
      </View>
    </ScreenContainer>
  );
}
