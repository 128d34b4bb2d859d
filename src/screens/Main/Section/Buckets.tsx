import { useCallback, useDeferredValue, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LazyComponent } from '../../../components/LazyComponent';
import { LoadingCard } from '../../../components/LoadingCard';
import { isInMenu } from '../../../focus/focusMemory';
import { useLatest } from '../../../focus/useLatest';
import { useTrack } from '../../../foundation/analytics/AnalyticsContext';
import { SectionEvents } from '../../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../../foundation/analytics/removeProtectedData';
import { Styles } from '../../../foundation/theme/metrics';
import { BUCKETS_PER_PAGE, isBucketEPGChannel } from '../../../lib/store/content/loadProps';
import type { ContentItem } from '../../../lib/store/content/model';
import { getScheduleSubSections } from '../../../lib/store/content/scheduleRows';
import type { Row } from '../../../lib/store/content/selectors';
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { getState } from '../../../lib/store/core/holder';
import { isOverlayOpen } from '../../../lib/store/overlay/isOverlayOpen';
import { isAndroid } from '../../../platform/detection';
import { List, type ListHandle } from '../../../platform/List';
import { Bucket } from '../../../views/ContentRow/Bucket';
import { openCard } from '../../../views/ContentRow/cardPress';
import { fetchMoreRows } from '../../../views/ContentRow/rowPaging';
import type { AdConfig } from '../../../views/Video/playEntry';
import type { EPGWindows } from '../Guide/useEPGBucket';
import { Heroes } from './Heroes';
import { isChannelRow, type SectionRow, useSectionDataHook } from './useSectionData';

/** Only some sections have a guide. */
const EPGBucket = LazyComponent(async () => ({
  default: (await import('../Guide/EPGBucket')).EPGBucket,
}));

const isFilled = (row: SectionRow) =>
  isChannelRow(row) ? isBucketEPGChannel(row) : row.contentList.length > 0;

const keyOf = (row: SectionRow) =>
  isChannelRow(row) ? `${row.bucketId}_${row.channelId}` : row.bucketId;

interface Props {
  sectionId: string;
  /** Something could not be loaded, which the viewer is asked about. */
  hasParentError: boolean;
}

/** The hero of a section and its rows, one below the other. */
export function Buckets({ sectionId, hasParentError }: Props) {
  const data = useSectionDataHook({ sectionId });
  const { combinedBuckets, heroes, isFetchingNext, moreDataAvailable, lastSeen } = data;
  // Rows that arrive are drawn between key presses: all at once they would hold one up for long.
  const drawn = useDeferredValue(combinedBuckets);
  const rows = useMemo(() => drawn.filter(isFilled), [drawn]);
  const list = useRef<ListHandle>(null);
  const track = useTrack();
  const latest = useLatest({ hasParentError });
  // Rows far away are drawn anew when they come back: the first one must not call the viewer.
  const [isEntered, setIsEntered] = useState(false);

  // Neither from the menu, where the viewer looks around while a slow screen loads.
  const isFirstCalled = (index: number, wasDrawn: boolean) =>
    index === 0 && heroes.length === 0 && !wasDrawn && !hasParentError && !isInMenu();
  const [guideWindows] = useState<EPGWindows>(() => new Map());

  const onRowFocus = useCallback(
    (index: number) => {
      setIsEntered(true);
      if (latest.current.hasParentError) return;
      list.current?.scrollToIndex({ index, viewPosition: Styles.VERTICAL_SCROLL_VIEW_OFFSET });
    },
    [latest],
  );
  const onHeroFocus = useCallback(
    (focused: boolean) => {
      if (focused && !latest.current.hasParentError) list.current?.scrollToOffset({ offset: 0 });
    },
    [latest],
  );
  const onCardPress = useCallback(
    (item: ContentItem, adConfig: AdConfig) => {
      if (!latest.current.hasParentError) openCard(item, adConfig);
    },
    [latest],
  );

  function fetchNextRows() {
    const isDrawing = drawn !== combinedBuckets;
    if (!moreDataAvailable || isFetchingNext || isDrawing || hasParentError) return;
    track(SectionEvents.LOAD_MORE, removeProtectedData({ section: sectionId, lastSeen }));
    fetchMoreRows(sectionId, lastSeen);
  }

  const headings = useMemo(
    () =>
      sectionId === ContentSection.SCHEDULE
        ? getScheduleSubSections(
            getState(),
            rows.filter((row): row is Row => !isChannelRow(row)),
          )
        : {},
    [sectionId, rows],
  );

  return (
    <List
      ref={list}
      testID="contentList"
      data={rows}
      keyExtractor={keyOf}
      // The hero and the rows scroll it when the focus enters them.
      scrollEnabled={false}
      initialNumToRender={BUCKETS_PER_PAGE}
      onEndReached={fetchNextRows}
      onEndReachedThreshold={0.1}
      ListHeaderComponent={
        heroes.length > 0 ? (
          <View testID="heroContainer" style={isAndroid && rows.length === 0 && styles.fullHeight}>
            <Heroes
              heroes={heroes}
              sectionId={sectionId}
              onFocusChange={onHeroFocus}
              isSliderShown={rows.length > 0}
            />
          </View>
        ) : (
          <View style={styles.noHero} />
        )
      }
      renderItem={({ item: row, index }) =>
        isChannelRow(row) ? (
          <EPGBucket
            key={keyOf(row)}
            channel={row}
            index={index}
            section={sectionId}
            windows={guideWindows}
            // While it is still loaded, the focus may have come to the row below.
            forceFocus={isFirstCalled(index, guideWindows.has(row.bucketId)) && !isOverlayOpen()}
            onRowFocusChange={onRowFocus}
          />
        ) : (
          <Bucket
            key={row.bucketId}
            data={row}
            index={index}
            section={sectionId}
            heading={headings[row.bucketId]?.label}
            isLastBucket={index === rows.length - 1}
            shouldFocusFirstRow={isFirstCalled(index, isEntered)}
            onCardPress={onCardPress}
            onRowFocusChange={onRowFocus}
          />
        )
      }
      ListFooterComponent={
        <View style={styles.footer}>{moreDataAvailable && isFetchingNext && <LoadingCard />}</View>
      }
    />
  );
}

const styles = StyleSheet.create({
  fullHeight: { height: Styles.DEVICE_HEIGHT },
  noHero: { height: Styles.TAB_BAR_HEIGHT },
  footer: { height: Styles.CARD_HEIGHT, padding: Styles.GUTTER },
});
