import { type ReactNode, useCallback, useState } from 'react';
import { StyleSheet, type View } from 'react-native';
import { weakMapMemoize } from 'reselect';
import { AccessibilityLabels } from '../../components/accessibilityLabels';
import { PlaylistCard } from '../../components/cards/PlaylistCard';
import { SectionCard } from '../../components/cards/SectionCard';
import { VideoCard } from '../../components/cards/VideoCard';
import { LoadingCard } from '../../components/LoadingCard';
import { Text } from '../../components/Text';
import { FlatListWebCompatible } from '../../focus/FlatListWebCompatible';
import { FocusKeys } from '../../focus/focusKeys';
import { useLatest } from '../../focus/useLatest';
import { getBaseVideoCardProps } from '../../foundation/theme/cardLooks';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { transformBucketToVideoInfo } from '../../lib/store/content/cardViews';
import type { ContentItem } from '../../lib/store/content/model';
import {
  isBucketDurationEnabled,
  isBucketMetadataHidden,
  isBucketPoster,
  isContentPlaylist,
  isContentSectionLink,
  isContentVodSeries,
  isPlaylistImageTypeNone,
  isPlaylistImageTypeTitle,
} from '../../lib/store/content/predicates';
import type { Row } from '../../lib/store/content/selectors';
import { AccessTypes, BucketType } from '../../lib/store/content/vocabulary';
import { useTranslate } from '../../localisation/context';
import type { AdConfig } from '../Video/playEntry';
import { openChannelCard } from './cardPress';
import { NowAndNextCard } from './NowAndNextCard';
import { fetchMoreOfRow } from './rowPaging';

interface Props {
  data: Row;
  /**
   * Items of the row that are displayed as cards. For example, playlists without videos are left out.
   */
  items: ContentItem[];
  title: string;
  section: string;
  /**
   * Label key of a heading above this row, such as "next week" in the schedule. It introduces the rows
   * below as well.
   */
  heading?: string;
  /** Whether a header displays the title already. */
  hasHeader: boolean;
  /** An element before the first card. It scrolls together with the cards. */
  header?: ReactNode;
  isLastBucket: boolean;
  shouldFocusFirstRow: boolean;
  onCardPress(item: ContentItem, adConfig: AdConfig): void;
  fetchNextPage?: () => void;
  nextFocusUp?: View | null;
  contentOffset?: number;
}

const getVideoInfo = weakMapMemoize(transformBucketToVideoInfo);

function createCardRenderer(row: Row) {
  const isMetadataHidden = isBucketMetadataHidden(row);
  const isDurationEnabled = isBucketDurationEnabled(row);
  const isPoster = isBucketPoster(row);
  const isPlaylistStyle = isPlaylistImageTypeNone(row);
  const isPlaylistLandscape = isPlaylistImageTypeTitle(row);
  const base = getBaseVideoCardProps(isPoster);

  return ({ item, focused = false }: { item: ContentItem; focused?: boolean }) => {
    const common = { focused, isMetadataHidden };
    if (row.type === BucketType.EPG_NOW_NEXT) {
      const isLocked = item.accessLevel === AccessTypes.DENIED;
      return <NowAndNextCard content={item} isFocused={focused} isLocked={isLocked} />;
    }
    if (isContentPlaylist(item) || isContentVodSeries(item)) {
      const style = { isPoster, isPlaylistStyle, isPlaylistLandscape };
      return <PlaylistCard data={item} {...common} {...style} />;
    }
    if (isContentSectionLink(item)) return <SectionCard data={item} {...common} />;
    const style = { isPoster, isDurationEnabled };
    return <VideoCard data={getVideoInfo(item)} {...base} {...common} {...style} />;
  };
}

function getMaxVisibleCards(row: Row): number {
  const isNarrow = isBucketPoster(row) || row.type === BucketType.SECTION_LINK;
  const width = isNarrow ? Styles.SECTION_CARD_WIDTH : Styles.CARD_WIDTH;
  return Math.ceil(Styles.DEVICE_WIDTH / width);
}

/** A row of cards. The row's title is displayed above the cards, unless the row has a header. */
export function VideoList(props: Props) {
  const { data, items, title, section, heading, hasHeader, header, onCardPress } = props;
  const { contentOffset = Styles.GUTTER } = props;
  const { bucketId, type, paging, isFetchingNext } = data;
  const { translate } = useTranslate();
  const [renderCard] = useState(() => createCardRenderer(data));
  const latest = useLatest({ title, onCardPress, length: items.length });

  const onEnterPress = useCallback(
    (item: ContentItem) => () => {
      const { title, onCardPress } = latest.current;
      const adConfig = { iuLevelFour: section, row: title };
      if (type === BucketType.EPG_NOW_NEXT) openChannelCard(item, adConfig);
      else onCardPress(item, adConfig);
    },
    [latest, section, type],
  );

  const canPaginate = paging?.moreDataAvailable ?? false;
  return (
    <>
      {heading && (
        <Text level={2} style={styles.heading}>
          {translate(heading)}
        </Text>
      )}
      {title !== '' && !hasHeader && (
        <Text
          level={2}
          accessibilityLabel={`${AccessibilityLabels.BUCKET_NAME} ${title}`}
          numberOfLines={1}
          style={styles.title}
        >
          {title}
        </Text>
      )}
      <FlatListWebCompatible
        horizontal
        data={items}
        keyExtractor={({ id, type }) => `${type}-${id}`}
        focusKeyItemType={`${FocusKeys.VIDEO_LIST}-${bucketId}`}
        renderItem={renderCard}
        initialNumToRender={getMaxVisibleCards(data)}
        // Render cards again when their data has changed, for example a title.
        extraData={items}
        onEnterPress={onEnterPress}
        canPaginate={canPaginate}
        fetchNext={() =>
          fetchMoreOfRow({
            section,
            bucketId,
            count: () => latest.current.length,
            fetchNextPage: props.fetchNextPage,
          })
        }
        forceFocus={props.shouldFocusFirstRow}
        isLastBucket={props.isLastBucket}
        nextFocusUp={props.nextFocusUp}
        disableZoom
        contentContainerStyle={[styles.strip, { paddingStart: contentOffset }]}
        cardStyle={styles.card}
        ListHeaderComponent={header}
        ListFooterComponent={isFetchingNext && <LoadingCard paginatingRow />}
      />
    </>
  );
}

const styles = StyleSheet.create({
  heading: {
    marginStart: Styles.GUTTER,
    marginBottom: Styles.GUTTER,
    color: getTheme().WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_X_BIGGER,
    fontWeight: 'bold',
  },
  title: {
    marginStart: Styles.GUTTER,
    color: getTheme().TITLE_COLOR,
    fontSize: Styles.FONT_SIZE_BIG,
  },
  strip: { paddingEnd: Styles.GUTTER, paddingVertical: Styles.GUTTER_SMALL },
  card: { marginEnd: Styles.GUTTER },
});
