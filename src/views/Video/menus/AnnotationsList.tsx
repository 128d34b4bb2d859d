/*
 * Lists the chapters of a video as focusable cards and seeks to the start of the one that is
 * pressed. Chapters are first turned into entries with a readable title and a focus key. The entry
 * at the video's position is worked out once and gets the focus when the list opens.
 */
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { FlatListWebCompatible } from '../../../focus/FlatListWebCompatible';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { useLatest } from '../../../focus/useLatest';
import { slugify } from '../../../foundation/slugify';
import { decodeHTMLEntities } from '../../../foundation/text';
import { Styles } from '../../../foundation/theme/metrics';
import { noop } from '../../../foundation/values';
import { type Chapter, getChapterTimeSeconds } from '../annotations';
import { AnnotationCard } from './AnnotationCard';

interface Props {
  chapters: Chapter[];
  /**
   * Position of the video in seconds when the list opens. The chapter at this position gets the focus.
   */
  position?: number;
  handleSeek(seconds: number): void;
}

type Entry = ReturnType<typeof entryOf>;

/**
 * `id` is the index that `map` passes. The focus key combines the first part of the title with the
 * start, so two chapters that share both would also share a key.
 */
const entryOf = ({ part, start, thumbnailUrl }: Chapter, id: number) => ({
  id,
  title: decodeHTMLEntities(part.join(' ')),
  start,
  thumbnailUrl,
  focusKey: `${FocusKeys.ANNOTATION_CARD}-${slugify(`${part[0] ?? ''}-${start}`)}`,
});

const keyOf = ({ focusKey }: Entry) => focusKey;

/**
 * Defined outside the component, so that the list gets the same function at each render.
 */
const renderCard = ({ item, focused }: { item: Entry; focused?: boolean }) => (
  <AnnotationCard chapter={item} focused={focused} />
);

export function AnnotationsList({ chapters, position = 0, handleSeek }: Props) {
  // Keep the entries between renders, because the memoised cards compare them by identity.
  const entries = useMemo(() => chapters.map(entryOf), [chapters]);
  // Counts the chapters that have started, which gives the right index only if they are sorted by
  // start. With starts at 0, 60 and 120 seconds and a position of 90, two have started, so the
  // index is 1. Before the first start, it is 0. As initial state, it stays put while the video
  // plays on.
  const [current] = useState(() =>
    Math.max(0, entries.filter(({ start }) => getChapterTimeSeconds(start) <= position).length - 1),
  );
  // The overlay passes a new function at each render. Reading it through a ref lets `onEnterPress`
  // stay the same and still call the latest one.
  const seek = useLatest(handleSeek);
  const onEnterPress = useCallback(
    ({ start }: Entry) =>
      () =>
        seek.current(getChapterTimeSeconds(start)),
    [seek],
  );
  // The first render has to include the card that gets the focus, so it reaches three entries
  // beyond it: index 1 gives five cards.
  return (
    <FocusContainer
      focusKey={FocusKeys.ANNOTATIONS_LIST}
      isFocusBoundary
      shouldStealFocus
      preferredChildFocusKey={entries[current]?.focusKey}
    >
      <FlatListWebCompatible
        data={entries}
        renderItem={renderCard}
        focusKeyItemType={FocusKeys.ANNOTATIONS_OVERLAY_LIST}
        itemFocusKey={keyOf}
        onEnterPress={onEnterPress}
        initialNumToRender={current + 4}
        canPaginate={false}
        fetchNext={noop}
        disableZoom
        style={styles.list}
        contentContainerStyle={styles.strip}
        cardStyle={styles.card}
      />
    </FocusContainer>
  );
}

const styles = StyleSheet.create({
  list: { overflow: 'hidden' },
  strip: { padding: Styles.GUTTER },
  card: { marginBottom: Styles.GUTTER },
});
