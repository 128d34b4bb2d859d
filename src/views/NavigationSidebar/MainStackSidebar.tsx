import { memo, useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { LazyComponent } from '../../components/LazyComponent';
import { FocusGuide } from '../../focus/FocusGuide';
import { setFocus } from '../../focus/registry';
import { $realm } from '../../foundation/realm/service';
import { retryLiveEvents } from '../../lib/store/initialisation';
import { useStore } from '../../lib/store/useStore';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import { isPlatformTvos } from '../../platform/detection';
import { pubnubConfig } from '../../realtime/pubnubConfig';
import { ChannelType, useSocketManager } from '../../realtime/useSocketManager';
import { $authentication } from '../../session/authentication';
import { isProfilesEnabled } from '../../session/isProfilesEnabled';
import { useGiveUp } from '../Overlay/useGiveUp';
import { chooseMenus } from './chooseMenus';
import { MainStackMenu } from './MainStackMenu';
import { MissingMenu } from './MissingMenu';
import { ProfileTab } from './ProfileTab';
import { type DrawerState, SidebarWrapper } from './SidebarWrapper';
import { heightAbove, styles } from './styles';
import { LIVE_TAB } from './useShouldHideTab';

const liveChannels = $realm.data.settings.hasLive ? [ChannelType.LIVE] : [];

interface LiveNowProps {
  setIsLiveTabOpen(isOpen: boolean): void;
}

function LiveNowFailed({ setIsLiveTabOpen }: LiveNowProps) {
  useGiveUp(() => {
    setIsLiveTabOpen(false);
    setFocus(LIVE_TAB);
  });
  return null;
}

const LiveNowSidebar = LazyComponent<LiveNowProps>(
  async () => ({ default: (await import('../LiveNowSidebar/LiveNowSidebar')).LiveNowSidebar }),
  (_, props) => <LiveNowFailed {...props} />,
);

/** What comes in real time may wait until the first screen stands. */
const CALM = 3000;

function useLiveChannels() {
  const [isCalm, setIsCalm] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsCalm(true), CALM);
    return () => clearTimeout(timer);
  }, []);
  useSocketManager(isCalm ? liveChannels : [], pubnubConfig);
}

interface Props {
  state: DrawerState;
}

function Sidebar({ state }: Props) {
  const { menus, isFetching, error } = useStore(({ menu }) => menu);
  const [isLiveTabOpen, setIsLiveTabOpen] = useState(false);
  const route = state.routes[state.index];
  // Who comes to the menu begins where he is, not where he was in it.
  const [entrance, setEntrance] = useState<View | null>(null);
  const restTabs = useRef<() => void>(null);
  const rest = useCallback(() => restTabs.current?.(), []);
  const hasProfile = isProfilesEnabled() && $authentication.isLoggedIn;
  useLiveChannels();

  const drawMenus = useCallback(
    (collapse: () => void) => {
      const { primary, secondary } = chooseMenus(menus ?? []);
      const common = {
        onPressCallback: collapse,
        routeName: route?.name ?? '',
        routeParams: route?.params ?? {},
        setIsLiveTabOpen,
        entranceRef: setEntrance,
      };
      const others = (secondary?.items.length ?? 0) + (hasProfile ? 1 : 0);
      const hasIcons = Boolean(primary?.items[0]?.style?.iconUrl);
      return (
        <FocusGuide
          // From what is live the way leads back to its own tab.
          destinations={entrance && !isLiveTabOpen ? [entrance] : undefined}
          autoFocus
          isEnabledForAndroid
          style={styles.focusGuide}
        >
          <View style={styles.sidebarMenuSectionList}>
            <View style={[styles.sidebarPrimarySection, { height: heightAbove(others) }]}>
              <MainStackMenu
                menu={primary}
                isSecondaryMenu={false}
                shouldRestoreFocus={false}
                rest={restTabs}
                {...common}
              />
            </View>
            {Boolean(secondary?.items.length) && (
              <View style={[styles.menuSeparator, !hasIcons && styles.menuSeparatorHidden]} />
            )}
            <View style={styles.sidebarSecondarySection}>
              {hasProfile && <ProfileTab />}
              <MainStackMenu menu={secondary} isSecondaryMenu shouldRestoreFocus {...common} />
            </View>
          </View>
        </FocusGuide>
      );
    },
    [menus, route, entrance, isLiveTabOpen, hasProfile],
  );

  if (isFetching || (isPlatformTvos && route?.name === ROUTE_NAMES.Search)) return null;
  return (
    <View style={styles.row}>
      <SidebarWrapper
        stackName={STACK_NAMES.Main}
        entrance={entrance}
        onOpen={retryLiveEvents}
        onClose={rest}
      >
        {drawMenus}
      </SidebarWrapper>
      {!menus && error && <MissingMenu />}
      {isLiveTabOpen && <LiveNowSidebar setIsLiveTabOpen={setIsLiveTabOpen} />}
    </View>
  );
}

const shownSection = ({ state }: Props) => state.routes[state.index]?.params?.section;

/** The side menu of the main screens. */
export const MainStackSidebar = memo(
  Sidebar,
  (before, after) =>
    before.state.index === after.state.index && shownSection(before) === shownSection(after),
);
