import { memo, startTransition, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusKeys } from '../../../focus/focusKeys';
import type { ContentBucket, ContentItem, ContentKey } from '../../../lib/store/content/model';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { useStore } from '../../../lib/store/useStore';
import { afterFrame } from '../../../platform/afterFrame';
import { type Glide, GlideView } from '../../../platform/GlideView';
import { Text } from '../../../platform/Text';
import { Card } from './Card';
import { CARD_STEP, px, ROW_STEP, SIDE } from './sizes';

/** Cards that are drawn before the first and from the first one that stands on the screen. */
const BEHIND = 2;
const AHEAD = 6;
/** Cards that fit on the screen. */
const SHOWN = 4;

export interface Position {
  row: number;
  card: number;
  /** Which card on the screen it is, from the left. */
  place: number;
}

interface Props {
  rowId: string;
  index: number;
  /** The card that had the focus when the row was last drawn. */
  start: number;
  onFocus(title: ContentKey, position: Position): void;
  onPress(title: ContentItem): void;
  onEndNear(rowId: string): void;
}

/** The first card on the screen while one has the focus. The end of a row fills the screen. */
function firstShown(card: number, { contentList, paging }: ContentBucket): number {
  if (paging?.moreDataAvailable) return card;
  return Math.min(card, Math.max(contentList.length - SHOWN, 0));
}

/** A row whose strip slides so that the card with the focus keeps its place on the screen. */
export const Row = memo(function Row({ rowId, ...props }: Props) {
  const row = useStore((state) => ContentSelectors.getBucketById(state, rowId));
  return row && <Strip row={row} {...props} />;
});

function Strip(props: Omit<Props, 'rowId'> & { row: ContentBucket }) {
  const { row, index, start, onFocus, onPress, onEndNear } = props;
  const [position, setPosition] = useState(start);
  const [later] = useState(afterFrame);
  const strip = useRef<Glide>(null);

  const { bucketId, contentList, paging } = row;
  const isEndNear = paging?.moreDataAvailable && position + AHEAD >= contentList.length;
  const nearEndAt = isEndNear ? position : undefined;
  useEffect(() => {
    if (nearEndAt !== undefined) onEndNear(bucketId);
  }, [nearEndAt, onEndNear, bucketId]);

  const focusCard = useCallback(
    (title: ContentKey, card: number) => {
      // The strip moves in the frame of the key press; cards that come into reach follow after it.
      const shown = firstShown(card, row);
      strip.current?.to({ x: -shown * CARD_STEP });
      later(() => startTransition(() => setPosition(card)));
      onFocus(title, { row: index, card, place: card - shown });
    },
    [index, later, onFocus, row],
  );

  const shown = firstShown(position, row);
  const first = Math.max(shown - BEHIND, 0);
  return (
    <View style={[styles.row, { top: index * ROW_STEP }]}>
      <Text style={styles.name}>{row.name}</Text>
      <GlideView glide={strip} x={-shown * CARD_STEP} style={styles.strip}>
        {contentList.slice(first, shown + AHEAD).map((contentKey, offset) => (
          <Card
            key={contentKey}
            contentKey={contentKey}
            focusKey={`${FocusKeys.VIDEO_LIST}-${bucketId}-${contentKey}`}
            index={first + offset}
            onFocus={focusCard}
            onPress={onPress}
          />
        ))}
      </GlideView>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { position: 'absolute', insetInlineStart: 0, insetInlineEnd: 0, height: ROW_STEP },
  name: {
    marginStart: SIDE,
    color: '#e9eef3',
    fontFamily: 'LibreFranklin-SemiBold',
    fontSize: px(30),
  },
  strip: { position: 'absolute', top: 0, insetInlineStart: SIDE },
});
