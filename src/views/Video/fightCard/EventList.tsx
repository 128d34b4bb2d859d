import { useEffect, useMemo, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { FocusIndicator } from '../../../components/cards/FocusIndicator';
import { Text } from '../../../components/Text';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { fadingOut } from '../../../foundation/theme/fadingOut';
import { Styles } from '../../../foundation/theme/metrics';
import type { SubEvent } from '../../../lib/store/content/model';
import { useTranslate } from '../../../localisation/context';
import { List, type ListHandle } from '../../../platform/List';
import { EventCard } from './EventCard';
import { EventListScrollbar } from './EventListScrollbar';
import { containerWidth } from './layout';
import { useOpenEvent } from './useOpenEvent';

interface Props {
  data: readonly SubEvent[];
  /** Whether the list takes the focus when it appears. */
  shouldStealFocus?: boolean;
  /** Whether the back key closes an open card. If no card is open, the key keeps its usual effect. */
  closesOnBack?: boolean;
  outerStyle?: StyleProp<ViewStyle>;
}

/** Space around the cards for the glow of the focused one, in pixels. */
const GLOW = Styles.GUTTER_SMALL;

/** Number of closed cards that are visible at once. */
const VISIBLE_CARDS = 6;

/**
 * Position to which the focused card is scrolled. A closed card leaves space for a part of the previous
 * one. An open card is placed at the top, because it needs the whole height.
 */
const scrollPositions = { closed: { viewPosition: 0.2 }, open: { viewOffset: GLOW } };

/**
 * The fight card of an event: a list of its bouts. A press on a bout shows or hides its statistics.
 * Only one bout is open at a time.
 */
export function EventList(props: Props) {
  const { data, shouldStealFocus = false, closesOnBack = false, outerStyle } = props;
  const { translate } = useTranslate();
  const { openIndex, toggle } = useOpenEvent(data, closesOnBack);
  const list = useRef<ListHandle>(null);
  const scrollbar = useRef<(index: number) => void>(null);
  const focusedIndex = useRef(0);
  // Create new list items when a card opens or closes, so that the list measures the heights of the
  // cards again before it scrolls.
  const events = useMemo(
    () => data.map((subEvent, index) => ({ subEvent, isOpen: index === openIndex })),
    [data, openIndex],
  );

  const scrollToFocused = (isImmediate = false) => {
    const index = focusedIndex.current;
    const position = scrollPositions[index === openIndex ? 'open' : 'closed'];
    list.current?.scrollToIndex({ index, ...position, isImmediate });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: scroll again when the cards' heights change
  useEffect(() => scrollToFocused(true), [events]);

  if (data.length === 0) return null;
  return (
    <View style={[styles.outer, outerStyle]}>
      <Text style={styles.callToAction}>{translate('tvFighterStatsCta')}</Text>
      <FocusContainer focusKey={FocusKeys.EVENT_LIST} shouldStealFocus={shouldStealFocus}>
        <View style={styles.area}>
          <List
            ref={list}
            data={events}
            initialNumToRender={VISIBLE_CARDS}
            scrollEnabled={false}
            keyExtractor={({ subEvent }, index) => String(subEvent.id ?? index)}
            contentContainerStyle={styles.cards}
            style={styles.list}
            renderItem={({ item, index }) => (
              <FocusableElement
                key={item.subEvent.id ?? index}
                focusKey={`${FocusKeys.EVENT_LIST}-${item.subEvent.id ?? index}`}
                isFocusRestorable={false}
                nextFocusUp={index === 0 ? 'self' : undefined}
                nextFocusDown={index === data.length - 1 ? 'self' : undefined}
                accessibilityLabel={item.subEvent.title}
                disableZoom
                onEnterPress={() => toggle(index)}
                onFocusChange={(focused) => {
                  if (!focused) return;
                  focusedIndex.current = index;
                  scrollToFocused();
                  scrollbar.current?.(index);
                }}
              >
                {(focused) => (
                  <FocusIndicator focused={focused} disableZoom style={styles.card}>
                    <EventCard {...item} />
                  </FocusIndicator>
                )}
              </FocusableElement>
            )}
          />
          <EventListScrollbar ref={scrollbar} totalItems={data.length} />
        </View>
      </FocusContainer>
    </View>
  );
}

const styles = StyleSheet.create({
  outer: { height: Styles.DEVICE_HEIGHT, paddingTop: 0.15 * Styles.DEVICE_HEIGHT },
  callToAction: { fontSize: Styles.FONT_SIZE_SMALLER, textTransform: 'uppercase' },
  area: { flex: 1, flexDirection: 'row', marginStart: -GLOW },
  list: {
    width: containerWidth + 2 * GLOW,
    overflow: 'hidden',
    mask: fadingOut(GLOW),
  } as ViewStyle,
  cards: { padding: GLOW },
  card: { marginBottom: Styles.GUTTER_SMALL },
});
