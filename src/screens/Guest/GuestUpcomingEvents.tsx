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
import { PICTURE_HEIGHT } from './layout';

interface Props {
  contentList: ContentItem[];
  onEndReached(): void;
}

const keyOf = ({ id }: ContentItem) => `${FocusKeys.GUEST_EVENT_CARD}-${id}`;
/** By the clock, since the list may have come before its beginning. */
const isOnAir = ({ startDate, endDate }: ContentItem) =>
  isCurrentTimeBetween(startDate ?? Number.NaN, endDate ?? Number.POSITIVE_INFINITY);
/** Whoever wants to watch has to come in first. */
const askToSignIn = () => navigateToLogin;

/** What comes up, one event below the other. While the focus is elsewhere, the one that had it last counts down. */
export function GuestUpcomingEvents({ contentList, onEndReached }: Props) {
  const { translate } = useTranslate();
  const lastKey = useRef('');
  const [leftKey, setLeftKey] = useState<string | undefined>('');
  const onAir = useSyncExternalStore(everySecond, () =>
    contentList.filter(isOnAir).map(keyOf).join(),
  );
  const look = useMemo(() => {
    const left = contentList.find((event) => keyOf(event) === leftKey) ?? contentList[0];
    return { contentList, onAir, marked: leftKey === undefined ? undefined : left };
  }, [contentList, onAir, leftKey]);

  return (
    <FocusContainer
      focusKey={FocusKeys.GUEST_EVENT_LIST}
      onFocusInside={(key) => {
        lastKey.current = key;
      }}
      onFocusChange={(hasFocus) => setLeftKey(hasFocus ? undefined : lastKey.current)}
    >
      <FocusView autoFocus style={styles.frame}>
        <FlatListWebCompatible
          data={contentList}
          testID="events-list"
          focusKeyItemType={FocusKeys.GUEST_EVENT_CARD}
          itemFocusKey={keyOf}
          buildAccessibilityLabel={(event) => {
            // The cards don't show which of them need a plan.
            const shown = { ...event, live: isOnAir(event), accessLevel: undefined };
            return cardLabelOf(shown, translate) ?? '';
          }}
          onEnterPress={askToSignIn}
          canPaginate
          fetchNext={onEndReached}
          disableZoom
          // Another value draws every card again, which a step from one to the next must not do.
          extraData={look}
          renderItem={({ item, focused = false }) => (
            <GuestEventCard
              event={item}
              focused={focused}
              isMarked={item === look.marked}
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

const ABOVE = Styles.GUTTER_LARGER;
const FADE = Styles.GUTTER_BIG;
/** A list keeps as much free below the focus as it has before its first entry, here the next event. */
const NEXT = PICTURE_HEIGHT + Styles.GUTTER;

const styles = StyleSheet.create({
  // Below the language button. The frame of the card with the focus shines beyond it.
  frame: {
    height: Styles.DEVICE_HEIGHT - ABOVE,
    marginTop: ABOVE,
    marginStart: -FADE,
    overflow: 'hidden',
    mask: fadingOut(FADE),
  } as ViewStyle,
  list: { marginTop: -NEXT },
  events: {
    gap: Styles.GUTTER,
    paddingTop: NEXT + FADE,
    // Sets cut off the edge of the picture.
    paddingBottom: Styles.GUTTER_LARGER,
    paddingStart: FADE,
  },
});
