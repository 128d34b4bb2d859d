import { memo, useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { FocusGuide } from '../../focus/FocusGuide';
import { $realm } from '../../foundation/realm/service';
import { retryLiveEvents } from '../../lib/store/initialisation';
import { useStore } from '../../lib/store/useStore';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import { isPlatformTvos } from '../../platform/detection';
import { pubnubConfig } from '../../realtime/pubnubConfig';
import { ChannelType, useSocketManager } from '../../realtime/useSocketManager';
import { $authentication } from '../../session/authentication';
import { isProfilesEnabled } from '../../session/isProfilesEnabled';
import { chooseMenus } from './chooseMenus';
import { LiveNowPanel } from './LiveNowPanel';
import { MainStackMenu } from './MainStackMenu';
import { MissingMenu } from './MissingMenu';
import { ProfileTab } from './ProfileTab';
import { type DrawerState, SidebarWrapper } from './SidebarWrapper';
import { getPrimaryMenuHeight, styles } from './styles';

const liveChannels = $realm.data.settings.hasLive ? [ChannelType.LIVE] : [];

/**
 * Delay in milliseconds before the client subscribes to real-time messages. An earlier subscription
 * would slow down the first screen.
 */
const LIVE_CHANNEL_DELAY_MS = 3000;

function useLiveChannels() {
  const [isSubscribed, setIsSubscribed] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSubscribed(true), LIVE_CHANNEL_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  useSocketManager(isSubscribed ? liveChannels : [], pubnubConfig);
}

interface Props {
  state: DrawerState;
}

function Sidebar({ state }: Props) {
  const { menus, isFetching, error } = useStore(({ menu }) => menu);
  const [isLiveTabOpen, setIsLiveTabOpen] = useState(false);
  const route = state.routes[state.index];
  // The tab that gets the focus when the viewer enters the menu, usually the tab of the current screen.
  // Each part of the menu has its own state: the lower part only has such a tab while it contains the tab
  // of the current screen, and resetting it must not remove the tab of the upper part.
  const [upperEntryTab, setUpperEntryTab] = useState<View | null>(null);
  const [lowerEntryTab, setLowerEntryTab] = useState<View | null>(null);
  const entryTab = lowerEntryTab ?? upperEntryTab;
  const resetScrollRef = useRef<() => void>(null);
  const resetScroll = useCallback(() => resetScrollRef.current?.(), []);
  const hasProfile = isProfilesEnabled() && $authentication.isLoggedIn;
  useLiveChannels();

  const renderMenus = useCallback(
    (collapse: () => void) => {
      const { primary, secondary } = chooseMenus(menus ?? []);
      const common = {
        onPressCallback: collapse,
        routeName: route?.name ?? '',
        routeParams: route?.params ?? {},
        setIsLiveTabOpen,
      };
      const secondaryTabCount = (secondary?.items.length ?? 0) + (hasProfile ? 1 : 0);
      const hasIcons = Boolean(primary?.items[0]?.style?.iconUrl);
      return (
        <FocusGuide
          // When the viewer enters the menu, focus the tab of the current screen or, while the panel of
          // live events is open, the tab for live events.
          destinations={entryTab && !isLiveTabOpen ? [entryTab] : undefined}
          autoFocus
          isEnabledForAndroid
          style={styles.focusGuide}
        >
          <View style={styles.sidebarMenuSectionList}>
            <View
              style={[
                styles.sidebarPrimarySection,
                { height: getPrimaryMenuHeight(secondaryTabCount) },
              ]}
            >
              <MainStackMenu
                menu={primary}
                isSecondaryMenu={false}
                shouldRestoreFocus={false}
                entryTabRef={setUpperEntryTab}
                resetScrollRef={resetScrollRef}
                {...common}
              />
            </View>
            {Boolean(secondary?.items.length) && (
              <View style={[styles.menuSeparator, !hasIcons && styles.menuSeparatorHidden]} />
            )}
            <View style={styles.sidebarSecondarySection}>
              {hasProfile && <ProfileTab />}
              <MainStackMenu
                menu={secondary}
                isSecondaryMenu
                shouldRestoreFocus
                entryTabRef={setLowerEntryTab}
                {...common}
              />
            </View>
          </View>
        </FocusGuide>
      );
    },
    [menus, route, entryTab, isLiveTabOpen, hasProfile],
  );

  if (isFetching || (isPlatformTvos && route?.name === ROUTE_NAMES.Search)) return null;
  return (
    <View style={styles.row}>
      <SidebarWrapper
        stackName={STACK_NAMES.Main}
        entryTab={entryTab}
        onOpen={retryLiveEvents}
        onClose={resetScroll}
      >
        {renderMenus}
      </SidebarWrapper>
      {!menus && error && <MissingMenu />}
      {isLiveTabOpen && <LiveNowPanel setIsLiveTabOpen={setIsLiveTabOpen} />}
    </View>
  );
}

const getSection = ({ state }: Props) => state.routes[state.index]?.params?.section;

/**
 * The side menu of the main screens. It isn't rendered again when the navigator's state changes, unless
 * another screen or section is displayed.
 */
export const MainStackSidebar = memo(
  Sidebar,
  (before, after) =>
    before.state.index === after.state.index && getSection(before) === getSection(after),
);
