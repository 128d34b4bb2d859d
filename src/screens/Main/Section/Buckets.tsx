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

/**
 * The row of a channel in a guide. Its code is loaded on demand, because only some sections have a
 * guide.
 */
const EPGBucket = LazyComponent(async () => ({
  default: (await import('../Guide/EPGBucket')).EPGBucket,
}));

const hasContent = (row: SectionRow) =>
  isChannelRow(row) ? isBucketEPGChannel(row) : row.contentList.length > 0;

const keyOf = (row: SectionRow) =>
  isChannelRow(row) ? `${row.bucketId}_${row.channelId}` : row.bucketId;

interface Props {
  sectionId: string;
  /** Whether an error message covers the rows. They then ignore presses and don't scroll. */
  hasParentError: boolean;
}

/** The hero of a section and the rows below. */
export function Buckets({ sectionId, hasParentError }: Props) {
  const data = useSectionDataHook({ sectionId });
  const { combinedBuckets, heroes, isFetchingNext, moreDataAvailable, lastSeen } = data;
  // Render new rows between key presses. Rendering all of them at once would delay the next key press.
  const deferredRows = useDeferredValue(combinedBuckets);
  const rows = useMemo(() => deferredRows.filter(hasContent), [deferredRows]);
  const list = useRef<ListHandle>(null);
  const track = useTrack();
  const latest = useLatest({ hasParentError });
  // Whether a row has had the focus. The first row is rendered again when the viewer scrolls back to
  // it, and must not take the focus then.
  const [hasBeenFocused, setHasBeenFocused] = useState(false);

  // Whether a row gets the focus when it is rendered. Only the first row does, at its first render,
  // unless there is a hero above it or the viewer is in the side menu.
  const shouldTakeFocus = (index: number, isRenderedAgain: boolean) =>
    index === 0 && heroes.length === 0 && !isRenderedAgain && !hasParentError && !isInMenu();
  const [guideWindows] = useState<EPGWindows>(() => new Map());

  const onRowFocus = useCallback(
    (index: number) => {
      setHasBeenFocused(true);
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
    const isRendering = deferredRows !== combinedBuckets;
    if (!moreDataAvailable || isFetchingNext || isRendering || hasParentError) return;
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
      // Don't let the list follow the focus by itself: the hero and the rows scroll the list when they
      // get the focus.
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
            // Focus a guide at the top when it is rendered for the first time, even if the focus was on
            // another row while the code of the guide was loading.
            forceFocus={shouldTakeFocus(index, guideWindows.has(row.bucketId)) && !isOverlayOpen()}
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
            shouldFocusFirstRow={shouldTakeFocus(index, hasBeenFocused)}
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
