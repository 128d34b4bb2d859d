import { startTransition, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Loader } from '../../../components/Loader';
import { useRealmSettings } from '../../../foundation/realm/SettingsContext';
import { generateImageUrlWithDimension } from '../../../foundation/theme/imageUrls';
import type { ContentItem, ContentKey } from '../../../lib/store/content/model';
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { useTranslate } from '../../../localisation/context';
import { translate } from '../../../localisation/service';
import { afterFrame } from '../../../platform/afterFrame';
import { restart } from '../../../platform/application';
import { showDialog } from '../../../platform/dialog';
import { type Glide, GlideView } from '../../../platform/GlideView';
import { Picture } from '../../../platform/Picture';
import { Text } from '../../../platform/Text';
import { Touchable } from '../../../platform/Touchable';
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

function press({ title = '' }: ContentItem) {
  showDialog({ title, message: translate('notImplemented'), isCancelable: true });
}

/** Nothing could be loaded: the session may be missing too, so the whole client starts again. */
function Failure() {
  const { translate } = useTranslate();
  return (
    <View style={[styles.screen, styles.failure]}>
      <Text style={styles.message}>{translate('noContentAvailable')}</Text>
      <Touchable focusKey="TRY_AGAIN" hasPreferredFocus onPress={restart} style={styles.button}>
        <Text style={styles.buttonText}>{translate('tryAgain')}</Text>
      </Touchable>
    </View>
  );
}

export function Home() {
  const { rowIds, firstTitle, hasMore, hasFailed, fetchRows, fetchTitles } = useSection(
    ContentSection.HOME,
  );
  const logo = useRealmSettings()?.settings.LOGO ?? '';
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

  if (rowIds.length === 0) return hasFailed ? <Failure /> : <Loader />;
  const first = Math.max(current - ROWS_BEHIND, 0);
  const title = shown ?? firstTitle;
  return (
    <View style={styles.screen}>
      {title && <Details contentKey={title} />}
      <Picture source={generateImageUrlWithDimension(logo, 'AUTO', px(44))} style={styles.logo} />
      <View style={styles.rows}>
        <GlideView glide={list} y={-current * ROW_STEP}>
          {rowIds.slice(first, current + ROWS_AHEAD).map((rowId, offset) => (
            <Row
              key={rowId}
              rowId={rowId}
              index={first + offset}
              start={positions.current[first + offset] ?? 0}
              hasPreferredFocus={!shown && first + offset === 0}
              onFocus={onFocus}
              onPress={press}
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
  screen: { ...SCREEN, backgroundColor: '#0a0d12', overflow: 'hidden' },
  logo: { position: 'absolute', top: px(64), insetInlineStart: SIDE, height: px(44) },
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
  failure: { alignItems: 'center', justifyContent: 'center' },
  message: { color: '#c9d2db', fontFamily: 'Roboto-Regular', fontSize: px(36) },
  button: {
    marginTop: px(40),
    paddingHorizontal: px(48),
    paddingVertical: px(18),
    borderRadius: px(40),
    backgroundColor: '#fff',
  },
  buttonText: { color: '#0a0d12', fontFamily: 'Roboto-Medium', fontSize: px(28) },
});
