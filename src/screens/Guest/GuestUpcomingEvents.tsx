import { useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { everySecond } from '../../components/everySecond';
import { cardLabelOf } from '../../focus/cardLabel';
import { FlatListWebCompatible } from '../../focus/FlatListWebCompatible';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { fadingOut } from '../../foundation/theme/fadingOut';
import { Styles } from '../../foundation/theme/metrics';
import type { ContentItem } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { isCurrentTimeBetween } from '../../localisation/dates';
import { navigateToLogin } from '../../navigation/navigator';
import { FocusView } from '../../platform/FocusView';
import { GuestEventCard } from './GuestEventCard';
import { IMAGE_HEIGHT } from './layout';

interface Props {
  contentList: ContentItem[];
  onEndReached(): void;
}

const keyOf = ({ id }: ContentItem) => `${FocusKeys.GUEST_EVENT_CARD}-${id}`;
/**
 * Whether the event is live now. Compares its times with the clock, because the list may have been
 * loaded before the event began.
 */
const isOnAir = ({ startDate, endDate }: ContentItem) =>
  isCurrentTimeBetween(startDate ?? Number.NaN, endDate ?? Number.POSITIVE_INFINITY);
/**
 * Returns the press handler of an event. It opens the sign-in screen, because guests can't watch
 * events.
 */
const getPressHandler = () => navigateToLogin;

/**
 * The list of upcoming events. One card at a time displays a countdown: the focused card or, while the
 * focus is outside the list, the card that had it last. At first, this is the first card.
 */
export function GuestUpcomingEvents({ contentList, onEndReached }: Props) {
  const { translate } = useTranslate();
  const lastKey = useRef('');
  const [countdownKey, setCountdownKey] = useState<string | undefined>('');
  const onAir = useSyncExternalStore(everySecond, () =>
    contentList.filter(isOnAir).map(keyOf).join(),
  );
  const displayState = useMemo(() => {
    const event = contentList.find((event) => keyOf(event) === countdownKey) ?? contentList[0];
    return { contentList, onAir, countdownEvent: countdownKey === undefined ? undefined : event };
  }, [contentList, onAir, countdownKey]);

  return (
    <FocusContainer
      focusKey={FocusKeys.GUEST_EVENT_LIST}
      onFocusInside={(key) => {
        lastKey.current = key;
      }}
      onFocusChange={(hasFocus) => setCountdownKey(hasFocus ? undefined : lastKey.current)}
    >
      <FocusView autoFocus style={styles.frame}>
        <FlatListWebCompatible
          data={contentList}
          testID="events-list"
          focusKeyItemType={FocusKeys.GUEST_EVENT_CARD}
          itemFocusKey={keyOf}
          buildAccessibilityLabel={(event) => {
            // Don't announce that an event requires a plan: the cards don't show that either.
            const visibleDetails = { ...event, live: isOnAir(event), accessLevel: undefined };
            return cardLabelOf(visibleDetails, translate) ?? '';
          }}
          onEnterPress={getPressHandler}
          canPaginate
          fetchNext={onEndReached}
          disableZoom
          // Change this value only if the cards look different: each new value renders all cards again,
          // which would delay the key presses that move the focus.
          extraData={displayState}
          renderItem={({ item, focused = false }) => (
            <GuestEventCard
              event={item}
              focused={focused}
              showsCountdown={item === displayState.countdownEvent}
              isOnAir={isOnAir(item)}
            />
          )}
          style={styles.list}
          contentContainerStyle={styles.events}
        />
      </FocusView>
    </FocusContainer>
  );
}

const TOP_MARGIN = Styles.GUTTER_LARGER;
const FADE_LENGTH = Styles.GUTTER_BIG;
/**
 * Padding of the list: the height of a card with its gap. A focused card keeps this distance from the
 * edges of the list, so that the next event is visible.
 */
const NEXT_EVENT_HEIGHT = IMAGE_HEIGHT + Styles.GUTTER;

const styles = StyleSheet.create({
  // Display the list below the language button. The negative margin leaves space for the focus frame
  // around the cards.
  frame: {
    height: Styles.DEVICE_HEIGHT - TOP_MARGIN,
    marginTop: TOP_MARGIN,
    marginStart: -FADE_LENGTH,
    overflow: 'hidden',
    mask: fadingOut(FADE_LENGTH),
  } as ViewStyle,
  list: { marginTop: -NEXT_EVENT_HEIGHT },
  events: {
    gap: Styles.GUTTER,
    paddingTop: NEXT_EVENT_HEIGHT + FADE_LENGTH,
    // Keep a distance from the bottom of the screen: televisions may cut off the edges of the image.
    paddingBottom: Styles.GUTTER_LARGER,
    paddingStart: FADE_LENGTH,
  },
});
