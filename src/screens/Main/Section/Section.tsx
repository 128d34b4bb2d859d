import { startTransition, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Failure } from '../../../components/Failure';
import { Loader } from '../../../components/Loader';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { reloadApp } from '../../../foundation/reloadApp';
import type { ContentKey } from '../../../lib/store/content/model';
import { openTitle } from '../../../navigation/openTitle';
import { afterFrame } from '../../../platform/afterFrame';
import { type Glide, GlideView } from '../../../platform/GlideView';
import { Details } from './Details';
import { type Position, Row } from './Row';
import {
  CARD_HEIGHT,
  CARD_STEP,
  CARD_TOP,
  CARD_WIDTH,
  px,
  ROW_STEP,
  ROWS_TOP,
  SCREEN,
  SIDE,
} from './sizes';
import { useSection } from './useSection';

/** How long a card must keep the focus before the picture behind the rows follows. */
const REST = 250;

const ROWS_BEHIND = 1;
const ROWS_AHEAD = 3;

interface Props {
  screenName: string;
  sectionId: string;
}

/** A page of the platform: rows of titles, with the one that has the focus large above them. */
export const Section = ({ screenName, sectionId }: Props) => (
  <ScreenContainer screenName={screenName} hasSidebar>
    <Rows sectionId={sectionId} />
  </ScreenContainer>
);

function Rows({ sectionId }: Pick<Props, 'sectionId'>) {
  const section = useSection(sectionId);
  if (section.rowIds.length > 0) return <Page {...section} />;
  // The session may be missing too, so the whole client starts again.
  return section.hasFailed ? (
    <Failure message="noContentAvailable" onRetry={reloadApp} />
  ) : (
    <Loader />
  );
}

function Page({
  rowIds,
  firstTitle,
  hasMore,
  fetchRows,
  fetchTitles,
}: ReturnType<typeof useSection>) {
  const [current, setCurrent] = useState(0);
  const [later] = useState(afterFrame);
  const list = useRef<Glide>(null);
  const frame = useRef<Glide>(null);
  const [shown, setShown] = useState<ContentKey>();
  const positions = useRef<number[]>([]);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);

  const onFocus = useCallback(
    (title: ContentKey, { row, card, place }: Position) => {
      frame.current?.to({ x: place * CARD_STEP });
      positions.current[row] = card;
      list.current?.to({ y: -row * ROW_STEP });
      later(() => startTransition(() => setCurrent(row)));
      clearTimeout(rest.current);
      rest.current = setTimeout(() => setShown(title), REST);
    },
    [later],
  );

  // The place, not only the fact: a page that failed is asked for again at the next step.
  const isEndNear = hasMore && current + ROWS_AHEAD >= rowIds.length;
  const nearEndAt = isEndNear ? current : undefined;
  useEffect(() => {
    if (nearEndAt !== undefined) fetchRows();
  }, [nearEndAt, fetchRows]);

  const first = Math.max(current - ROWS_BEHIND, 0);
  const title = shown ?? firstTitle;
  return (
    <View style={styles.screen}>
      {title && <Details contentKey={title} />}
      <View style={styles.rows}>
        <GlideView glide={list} y={-current * ROW_STEP}>
          {rowIds.slice(first, current + ROWS_AHEAD).map((rowId, offset) => (
            <Row
              key={rowId}
              rowId={rowId}
              index={first + offset}
              start={positions.current[first + offset] ?? 0}
              onFocus={onFocus}
              onPress={openTitle}
              onEndNear={fetchTitles}
            />
          ))}
        </GlideView>
      </View>
      <GlideView glide={frame} style={styles.frame} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { ...SCREEN, overflow: 'hidden' },
  rows: {
    position: 'absolute',
    top: ROWS_TOP,
    bottom: 0,
    insetInlineStart: 0,
    insetInlineEnd: 0,
    overflow: 'hidden',
  },
  // One frame for all cards, on a layer of its own: a card that changed its look would have to be
  // painted, and its whole row with it.
  frame: {
    position: 'absolute',
    top: ROWS_TOP + CARD_TOP - px(11),
    insetInlineStart: SIDE - px(11),
    width: CARD_WIDTH + px(22),
    height: CARD_HEIGHT + px(22),
    borderWidth: px(5),
    borderColor: '#fff',
    borderRadius: px(20),
  },
});
