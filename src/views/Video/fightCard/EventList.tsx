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
  /** The first card takes the focus. */
  shouldStealFocus?: boolean;
  /** The back key closes an open card before it does anything else. */
  closesOnBack?: boolean;
  outerStyle?: StyleProp<ViewStyle>;
}

/** The frame of the card with the focus shines beyond it. */
const GLOW = Styles.GUTTER_SMALL;

/** So many closed cards are seen at once. */
const FULL_SCREEN = 6;

/** Of a closed card, the one before it stays in sight; an open one needs all the room there is. */
const places = { closed: { viewPosition: 0.2 }, open: { viewOffset: GLOW } };

/** The card of a fight night. A press on a bout opens it, and another one closes it. */
export function EventList(props: Props) {
  const { data, shouldStealFocus = false, closesOnBack = false, outerStyle } = props;
  const { translate } = useTranslate();
  const { openIndex, toggle } = useOpenEvent(data, closesOnBack);
  const list = useRef<ListHandle>(null);
  const scrollbar = useRef<(index: number) => void>(null);
  const current = useRef(0);
  // New entries, so that the list measures anew before it is sent to the card.
  const events = useMemo(
    () => data.map((subEvent, index) => ({ subEvent, isOpen: index === openIndex })),
    [data, openIndex],
  );

  const show = (isImmediate = false) => {
    const index = current.current;
    const place = places[index === openIndex ? 'open' : 'closed'];
    list.current?.scrollToIndex({ index, ...place, isImmediate });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: the cards have other heights now
  useEffect(() => show(true), [events]);

  if (data.length === 0) return null;
  return (
    <View style={[styles.outer, outerStyle]}>
      <Text style={styles.callToAction}>{translate('tvFighterStatsCta')}</Text>
      <FocusContainer focusKey={FocusKeys.EVENT_LIST} shouldStealFocus={shouldStealFocus}>
        <View style={styles.area}>
          <List
            ref={list}
            data={events}
            initialNumToRender={FULL_SCREEN}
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
                  current.current = index;
                  show();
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
