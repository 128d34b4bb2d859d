import { memo, useCallback, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusGuide } from '../../focus/FocusGuide';
import { FocusKeys } from '../../focus/focusKeys';
import { Styles } from '../../foundation/theme/metrics';
import type { ContentItem } from '../../lib/store/content/model';
import {
  isBucketPoster,
  isBucketRowTypeFeatured,
  isBucketRowTypeInline,
  isContentEPG,
  isContentPlaylist,
} from '../../lib/store/content/predicates';
import type { Row } from '../../lib/store/content/selectors';
import { BucketType } from '../../lib/store/content/vocabulary';
import type { AdConfig } from '../Video/playEntry';
import { FeaturedHeader } from './FeaturedHeader';
import { RowBackground } from './RowBackground';
import { rowTitle } from './rowTitle';
import { VideoList } from './VideoList';

interface Props {
  data: Row;
  index: number;
  /** The section that shows the row. */
  section: string;
  /** Stands above the row and those that follow. */
  heading?: string;
  isLastBucket: boolean;
  shouldFocusFirstRow: boolean;
  onCardPress(item: ContentItem, adConfig: AdConfig): void;
  onRowFocusChange(index: number): void;
  /** Loads more of the row, where the section does not hold it. */
  fetchNextPage?: () => void;
  containerStyles?: StyleProp<ViewStyle>;
  /** What lies above the row, when no arrow would find it. */
  nextFocusUp?: View | null;
  /** Where the first card stands, when that is not where the cards of a section do. */
  contentOffset?: number;
}

/** Without what has no card, and without playlists that have no videos and lead nowhere. */
function shownItems(type: BucketType, all: ContentItem[]) {
  const items = type === BucketType.EPG_NOW_NEXT ? all : all.filter((one) => !isContentEPG(one));
  return isContentPlaylist(items[0]) ? items.filter(({ vodCount = 0 }) => vodCount > 0) : items;
}

/** A smaller change of a row's height is not worth another picture behind it. */
const TOLERANCE = 5;

/** One row of a section: its title, its cards, and what stands around them. */
export const Bucket = memo(function Bucket(props: Props) {
  const { data, index, onRowFocusChange } = props;
  const [height, setHeight] = useState(0);
  const follow = useCallback(
    (hasFocus: boolean) => hasFocus && onRowFocusChange(index),
    [onRowFocusChange, index],
  );
  const { type, contentList } = data;
  const items = useMemo(() => shownItems(type, contentList), [type, contentList]);
  if (items.length === 0) return null;

  const { rowTypeData: { background, description, textAlignment } = {} } = data;
  const isInline = isBucketRowTypeInline(data);
  const isPoster = isBucketPoster(data);
  const title = rowTitle(data);
  const header = (isInline || isBucketRowTypeFeatured(data)) && (
    <FeaturedHeader
      title={title}
      description={description}
      textAlignment={textAlignment}
      isPoster={isPoster}
      isInlineBucket={isInline}
      containerStyle={isInline && (isPoster ? styles.besidePosters : styles.besideCards)}
    />
  );
  return (
    <View
      style={[styles.row, props.containerStyles]}
      onLayout={
        background?.imageUrl
          ? ({ nativeEvent: { layout } }) =>
              setHeight((held) =>
                Math.abs(layout.height - held) > TOLERANCE ? layout.height : held,
              )
          : undefined
      }
    >
      {background?.imageUrl && height > 0 && (
        <RowBackground source={background.imageUrl} height={height} />
      )}
      <FocusGuide autoFocus>
        {!isInline && header}
        <FocusContainer focusKey={`${FocusKeys.BUCKET}-${data.bucketId}`} onFocusChange={follow}>
          <VideoList
            {...props}
            isNamed={Boolean(header)}
            items={items}
            title={title}
            header={isInline ? header : undefined}
          />
        </FocusContainer>
      </FocusGuide>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { marginBottom: Styles.GUTTER_BIG },
  besideCards: { width: Styles.FEATURED_HEADER_CARD, marginEnd: Styles.GUTTER_BIG },
  besidePosters: { width: Styles.SECTION_CARD_WIDTH, marginEnd: Styles.GUTTER_BIG },
});
