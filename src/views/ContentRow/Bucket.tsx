import { memo, useCallback, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusGuide } from '../../focus/FocusGuide';
import { FocusKeys } from '../../focus/focusKeys';
import { Styles } from '../../foundation/theme/metrics';
import type { ContentItem } from '../../lib/store/content/model';
import {
  getItemsWithCard,
  isBucketPoster,
  isBucketRowTypeFeatured,
  isBucketRowTypeInline,
} from '../../lib/store/content/predicates';
import type { Row } from '../../lib/store/content/selectors';
import type { AdConfig } from '../Video/playEntry';
import { FeaturedHeader } from './FeaturedHeader';
import { getRowTitle } from './getRowTitle';
import { RowBackground } from './RowBackground';
import { VideoList } from './VideoList';

interface Props {
  data: Row;
  index: number;
  /** Name of the section that contains the row. */
  section: string;
  /**
   * Label key of a heading above this row, such as "next week" in the schedule. It introduces the rows
   * below as well.
   */
  heading?: string;
  isLastBucket: boolean;
  shouldFocusFirstRow: boolean;
  onCardPress(item: ContentItem, adConfig: AdConfig): void;
  onRowFocusChange(index: number): void;
  /**
   * Requests the next titles of the row, for example in the search. By default, they are requested from
   * the row's `section`.
   */
  fetchNextPage?: () => void;
  containerStyles?: StyleProp<ViewStyle>;
  /** The control that the up key leads to. By default, this is the nearest one. */
  nextFocusUp?: View | null;
  /** Space before the first card in pixels. By default, it is the same as in the rows of a section. */
  contentOffset?: number;
}

/** Changes of the row's height up to this value, in pixels, don't resize the background image. */
const HEIGHT_TOLERANCE = 5;

/** A row of cards with its title. Some rows also have a description and a background image. */
export const Bucket = memo(function Bucket(props: Props) {
  const { data, index, onRowFocusChange } = props;
  const [height, setHeight] = useState(0);
  const handleFocusChange = useCallback(
    (hasFocus: boolean) => hasFocus && onRowFocusChange(index),
    [onRowFocusChange, index],
  );
  const { type, contentList } = data;
  const items = useMemo(() => getItemsWithCard(type, contentList), [type, contentList]);
  if (items.length === 0) return null;

  const { rowTypeData: { background, description, textAlignment } = {} } = data;
  const isInline = isBucketRowTypeInline(data);
  const isPoster = isBucketPoster(data);
  const title = getRowTitle(data);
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
              setHeight((previous) =>
                Math.abs(layout.height - previous) > HEIGHT_TOLERANCE ? layout.height : previous,
              )
          : undefined
      }
    >
      {background?.imageUrl && height > 0 && (
        <RowBackground source={background.imageUrl} height={height} />
      )}
      <FocusGuide autoFocus>
        {!isInline && header}
        <FocusContainer
          focusKey={`${FocusKeys.BUCKET}-${data.bucketId}`}
          onFocusChange={handleFocusChange}
        >
          <VideoList
            {...props}
            hasHeader={Boolean(header)}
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
