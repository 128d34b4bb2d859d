import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingCard } from '../../components/LoadingCard';
import { useAskAgain } from '../../components/useAskAgain';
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
import { playedFromRow } from './playRequests';
import { tvKitTheme } from './tvKitTheme';
import { useContentStrategy } from './useContentStrategy';

interface Props {
  /** Of a playlist or a season. */
  id: Id;
  type: ComposedPageType;
}

/** Asks for a row whenever the viewer comes to its page, since he may have watched something of it. */
function useFreshContent(strategy: ReturnType<typeof useContentStrategy>) {
  const [failure, setFailure] = useState<Failure>();
  const [isAsked, setAsked] = useState(false);
  function ask() {
    setAsked(true);
    strategy?.fetchContent((_, failure) => setFailure(failure));
  }
  const fetchContent = useEffectEvent(ask);
  const isInFront = useIsScreenFocused();
  useEffect(() => {
    if (isInFront) waitForLastHeartbeat().then(fetchContent);
  }, [isInFront]);

  const { isKnown = true, isFetching = false } = strategy ?? {};
  const isMissing = !isKnown && !(failure && isNotFound(failure));
  useAskAgain({ isMissing, isFetching: isFetching || !isAsked }, ask);
  return { isMissing };
}

/** The videos of a playlist or the episodes of a season, from one edge of the screen to the other. */
export function ComposedBucket({ id, type }: Props) {
  const strategy = useContentStrategy({ id, type });
  const { isMissing } = useFreshContent(strategy);

  const play = useCallback(
    (item: ContentItem) => {
      const content = playedFromRow(item, { id, type });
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
      // Another row may follow it.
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
  // Where the cards will stand.
  loading: { paddingStart: tvKitTheme.gutter, marginTop: Styles.GUTTER_SMALL },
});
