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

const GROUP = `${FocusKeys.SIDE_NAV_BAR}${FocusKeys.LIVE_NOW_PLAYLIST_VIDEO_CARD}`;

/** How near to the end the next page is asked for. */
const PAGING_DISTANCE = 4;

/** What is on air now, beside the menu. The back key and the way to the menu close it. */
export function LiveNowSidebar({ setIsLiveTabOpen }: { setIsLiveTabOpen(isOpen: boolean): void }) {
  const { data, fetchNext } = useLiveData();
  const { translate } = useTranslate();
  const forward = useTrapFocusForwardProps();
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

  const isOver = useStore(LiveEventSelectors.getTotalCount) === 0;
  const closeOver = useEffectEvent(() => {
    close();
    stealFocus(firstTab);
  });
  // Its own tab is gone, too. Before the focus is missed, which would go where nobody sees it.
  useLayoutEffect(() => {
    if (isOver) closeOver();
  }, [isOver]);

  const isEmpty = data.length === 0;
  const closeUnentered = useEffectEvent(({ eventType }: RemoteEvent) => {
    if (eventType !== 'select') close();
  });
  // The focus is still on the tab then, so that it cannot be seen to leave the panel.
  useEffect(
    () => (isEmpty ? onRemoteEvent((event) => closeUnentered(event)) : undefined),
    [isEmpty],
  );

  const background = getTheme().BACKGROUND_COLOR;
  return (
    <DialogView
      // To the side, the arrows lead out of it.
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
          focusKey={GROUP}
          isFocusBoundary
          boundaryExcludedDirections={['left', 'right']}
          shouldStealFocus
          onFocusChange={(hasFocusedChild) => {
            // An overlay, such as the one for a lost network, returns the focus to the panel.
            if (!hasFocusedChild && !isOverlayOpen()) close();
          }}
        >
          <FocusView trapFocusUp trapFocusDown {...forward} style={styles.list}>
            <List
              data={data}
              contentContainerStyle={styles.cards}
              keyExtractor={({ id }) => String(id)}
              renderItem={({ item, index }) => (
                <LiveNowCard
                  key={item.id}
                  item={item}
                  focusKey={`${GROUP}-${item.id}`}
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

const GLOW = Styles.GUTTER;

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    insetInlineStart: Styles.SIDEBAR_COLLAPSED,
    width: Styles.DEVICE_WIDTH - Styles.SIDEBAR_COLLAPSED,
    height: Styles.DEVICE_HEIGHT,
  },
  column: {
    // A small screen needs more than half of it: no text may stand where the column fades out.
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
  // The frame of the card with the focus shines beyond it.
  list: {
    height: 0.8 * Styles.DEVICE_HEIGHT,
    marginStart: -GLOW,
    overflow: 'hidden',
    mask: fadingOut(GLOW),
  } as ViewStyle,
  cards: { paddingVertical: GLOW, paddingStart: GLOW },
});
