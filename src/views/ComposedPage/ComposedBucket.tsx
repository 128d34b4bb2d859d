import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingCard } from '../../components/LoadingCard';
import { useRetry } from '../../components/useRetry';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { Styles } from '../../foundation/theme/metrics';
import { noop } from '../../foundation/values';
import type { ContentItem, Id } from '../../lib/store/content/model';
import { BucketType, ContentSection } from '../../lib/store/content/vocabulary';
import { type Failure, isNotFound } from '../../lib/store/core/failures';
import { Bucket } from '../ContentRow/Bucket';
import { playVideoHandler } from '../Video/playEntry';
import { waitForLastHeartbeat } from '../Video/player/useHeartbeat';
import type { ComposedPageType } from './ComposedPageContext';
import { getVideoOfCard } from './playRequests';
import { tvKitTheme } from './tvKitTheme';
import { useContentStrategy } from './useContentStrategy';

interface Props {
  /** Id of the playlist or the season. */
  id: Id;
  type: ComposedPageType;
}

/**
 * Loads a row each time that its page becomes the current screen, because the viewer may have watched
 * one of its videos.
 */
function useReloadedContent(strategy: ReturnType<typeof useContentStrategy>) {
  const [failure, setFailure] = useState<Failure>();
  const [isRequested, setRequested] = useState(false);
  function request() {
    setRequested(true);
    strategy?.fetchContent((_, failure) => setFailure(failure));
  }
  const fetchContent = useEffectEvent(request);
  const isCurrentScreen = useIsScreenFocused();
  useEffect(() => {
    if (isCurrentScreen) waitForLastHeartbeat().then(fetchContent);
  }, [isCurrentScreen]);

  const { isKnown = true, isFetching = false } = strategy ?? {};
  const isMissing = !isKnown && !(failure && isNotFound(failure));
  useRetry({ isMissing, isFetching: isFetching || !isRequested }, request);
  return { isMissing };
}

/** The row with the videos of a playlist or the episodes of a season. It is as wide as the screen. */
export function ComposedBucket({ id, type }: Props) {
  const strategy = useContentStrategy({ id, type });
  const { isMissing } = useReloadedContent(strategy);

  const play = useCallback(
    (item: ContentItem) => {
      const content = getVideoOfCard(item, { id, type });
      if (content) playVideoHandler({ content, isComposedBucketVod: true });
    },
    [id, type],
  );

  const { items, isFetchingNext, lastSeen = null, moreDataAvailable = false } = strategy ?? {};
  const row = useMemo(
    () => ({
      bucketId: `PLAYLIST.${id}`,
      exid: `PLAYLIST.${id}`,
      type: BucketType.VOD,
      section: ContentSection.PLAYLIST,
      contentList: items ?? [],
      isFetchingNext,
      paging: { lastSeen, moreDataAvailable },
    }),
    [id, items, isFetchingNext, lastSeen, moreDataAvailable],
  );
  if (isMissing) {
    return (
      <View style={[styles.row, styles.loading]}>
        <LoadingCard />
      </View>
    );
  }
  return (
    <Bucket
      data={row}
      index={0}
      section={ContentSection.PLAYLIST}
      // The page may have more rows below, so don't keep the focus in this one.
      isLastBucket={false}
      shouldFocusFirstRow={false}
      onCardPress={play}
      onRowFocusChange={noop}
      fetchNextPage={strategy?.fetchNextPage}
      containerStyles={styles.row}
      contentOffset={tvKitTheme.gutter}
    />
  );
}

const styles = StyleSheet.create({
  row: { width: Styles.DEVICE_WIDTH, marginStart: -tvKitTheme.gutter, marginBottom: 0 },
  // Align the placeholder with the first card of the loaded row.
  loading: { paddingStart: tvKitTheme.gutter, marginTop: Styles.GUTTER_SMALL },
});
