import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { screenFocusKeys } from '../../focus/focusMemory';
import { setFocus, stealFocus } from '../../focus/registry';
import { useTrapFocusForwardProps } from '../../focus/ScreenContainer';
import { handleBackButton } from '../../foundation/backKey';
import { $fade } from '../../foundation/theme/colors';
import { fadingOut } from '../../foundation/theme/fadingOut';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { LiveEventSelectors } from '../../lib/store/liveEvent/selectors';
import { isOverlayOpen } from '../../lib/store/overlay/isOverlayOpen';
import { useStore } from '../../lib/store/useStore';
import { useTranslate } from '../../localisation/context';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { getActiveSceneId } from '../../navigation/navigator';
import { DialogView } from '../../platform/DialogView';
import { FocusView } from '../../platform/FocusView';
import { Gradient } from '../../platform/Gradient';
import { List } from '../../platform/List';
import { onRemoteEvent, type RemoteEvent } from '../../platform/remote';
import { SIDEBAR_FIRST_TAB_KEY, useNodeContext } from '../NavigationSidebar/NodeContext';
import { LIVE_TAB } from '../NavigationSidebar/useShouldHideTab';
import { LiveNowCard } from './LiveNowCard';
import { useLiveData } from './useLiveData';

const GROUP_KEY = `${FocusKeys.SIDE_NAV_BAR}${FocusKeys.LIVE_NOW_PLAYLIST_VIDEO_CARD}`;

/**
 * Number of cards at the end of the list. When one of them gets the focus, the next page is requested.
 */
const PAGING_DISTANCE = 4;

/**
 * A panel beside the side menu with the events that are live now. It closes when the viewer presses the
 * back key or moves the focus out of the panel.
 */
export function LiveNowSidebar({ setIsLiveTabOpen }: { setIsLiveTabOpen(isOpen: boolean): void }) {
  const { data, fetchNext } = useLiveData();
  const { translate } = useTranslate();
  const trapFocusProps = useTrapFocusForwardProps();
  const screen = useContext(NavigationContext);
  const firstTab = useNodeContext().getNode(SIDEBAR_FIRST_TAB_KEY) ?? null;

  const close = () => {
    setIsLiveTabOpen(false);
    const scene = getActiveSceneId();
    if (scene) screenFocusKeys[scene] = LIVE_TAB;
  };
  const closeOnBack = useEffectEvent(() => {
    close();
    setFocus(LIVE_TAB);
    return true;
  });
  useEffect(() => handleBackButton(screen, () => closeOnBack()), [screen]);

  const hasNoEvents = useStore(LiveEventSelectors.getTotalCount) === 0;
  const closeAfterLastEvent = useEffectEvent(() => {
    close();
    // Focus the first tab of the menu, because the tab for live events is removed.
    stealFocus(firstTab);
  });
  // When no event is live any more, close the panel before the focus engine moves the focus elsewhere.
  useLayoutEffect(() => {
    if (hasNoEvents) closeAfterLastEvent();
  }, [hasNoEvents]);

  const isEmpty = data.length === 0;
  const closeOnKey = useEffectEvent(({ eventType }: RemoteEvent) => {
    if (eventType !== 'select') close();
  });
  // Without cards, the panel can't have the focus, so it doesn't notice when the viewer leaves it.
  // Close the panel on any key except for select.
  useEffect(() => (isEmpty ? onRemoteEvent((event) => closeOnKey(event)) : undefined), [isEmpty]);

  const background = getTheme().BACKGROUND_COLOR;
  return (
    <DialogView
      // Screen readers must not treat the panel as modal: the left and right keys lead out of it.
      aria-modal={false}
      style={[styles.panel, { backgroundColor: $fade(background, 0.19) }]}
    >
      <Gradient
        to="end"
        colors={[`${background} 85%`, `${$fade(background, 1)} 92%`]}
        style={styles.column}
      >
        <View style={styles.title}>
          <Icon name={IconName.LIVE_DOT} width={em(0.64)} height={em(0.64)} viewBox="0 0 16 16" />
          <Text heading style={styles.live}>
            {translate(BUTTON_LABELS.LIVE)}
          </Text>
        </View>
        <FocusContainer
          focusKey={GROUP_KEY}
          isFocusBoundary
          boundaryExcludedDirections={['left', 'right']}
          shouldStealFocus
          onFocusChange={(hasFocusedChild) => {
            // Keep the panel open while an overlay has the focus, for example after the network was
            // lost.
            if (!hasFocusedChild && !isOverlayOpen()) close();
          }}
        >
          <FocusView trapFocusUp trapFocusDown {...trapFocusProps} style={styles.list}>
            <List
              data={data}
              contentContainerStyle={styles.cards}
              keyExtractor={({ id }) => String(id)}
              renderItem={({ item, index }) => (
                <LiveNowCard
                  key={item.id}
                  item={item}
                  focusKey={`${GROUP_KEY}-${item.id}`}
                  isFirst={index === 0}
                  onFocusChange={(focused) => {
                    if (focused && index >= data.length - PAGING_DISTANCE) fetchNext();
                  }}
                />
              )}
            />
          </FocusView>
        </FocusContainer>
      </Gradient>
    </DialogView>
  );
}

const GLOW_SIZE = Styles.GUTTER;

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    insetInlineStart: Styles.SIDEBAR_COLLAPSED,
    width: Styles.DEVICE_WIDTH - Styles.SIDEBAR_COLLAPSED,
    height: Styles.DEVICE_HEIGHT,
  },
  column: {
    // On a small screen, make the column wider than half of the screen, so that no text is in the area
    // where the column fades out.
    width: Math.max(
      (Styles.DEVICE_WIDTH - Styles.SIDEBAR_COLLAPSED - Styles.GUTTER_LARGE) / 2,
      (Styles.GUTTER_BIG + Styles.LIVE_NOW_CARD_WIDTH) / 0.85,
    ),
    height: '100%',
    paddingStart: Styles.GUTTER_BIG,
  },
  title: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Styles.GUTTER_SMALL,
    height: 0.2 * Styles.DEVICE_HEIGHT,
  },
  live: { paddingBottom: 0 },
  // Make the list wider than its cards. Otherwise the glow around the focused card would be cut off.
  list: {
    height: 0.8 * Styles.DEVICE_HEIGHT,
    marginStart: -GLOW_SIZE,
    overflow: 'hidden',
    mask: fadingOut(GLOW_SIZE),
  } as ViewStyle,
  cards: { paddingVertical: GLOW_SIZE, paddingStart: GLOW_SIZE },
});
