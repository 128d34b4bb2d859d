import { memo, useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { LazyComponent } from '../../components/LazyComponent';
import { FocusGuide } from '../../focus/FocusGuide';
import { $realm } from '../../foundation/realm/service';
import { useStore } from '../../lib/store/useStore';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import { isPlatformTvos } from '../../platform/detection';
import { pubnubConfig } from '../../realtime/pubnubConfig';
import { ChannelType, useSocketManager } from '../../realtime/useSocketManager';
import { isProfilesEnabled } from '../../session/isProfilesEnabled';
import { chooseMenus } from './chooseMenus';
import { MainStackMenu } from './MainStackMenu';
import { ProfileTab } from './ProfileTab';
import { type DrawerState, SidebarWrapper } from './SidebarWrapper';
import { styles } from './styles';

const liveChannels = $realm.data.settings.hasLive ? [ChannelType.LIVE] : [];

const LiveNowSidebar = LazyComponent(async () => ({
  default: (await import('../LiveNowSidebar/LiveNowSidebar')).LiveNowSidebar,
}));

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
  const { menus, isFetching } = useStore(({ menu }) => menu);
  const [isLiveTabOpen, setIsLiveTabOpen] = useState(false);
  const route = state.routes[state.index];
  useLiveChannels();

  const drawMenus = useCallback(
    (collapse: () => void) => {
      const { primary, secondary } = chooseMenus(menus ?? []);
      const common = {
        onPressCallback: collapse,
        routeName: route?.name ?? '',
        routeParams: route?.params ?? {},
        setIsLiveTabOpen,
      };
      const hasIcons = Boolean(primary?.items[0]?.style?.iconUrl);
      return (
        <FocusGuide autoFocus isEnabledForAndroid style={styles.focusGuide}>
          <View style={styles.sidebarMenuSectionList}>
            <View style={styles.sidebarPrimarySection}>
              <MainStackMenu
                menu={primary}
                isSecondaryMenu={false}
                shouldRestoreFocus={false}
                {...common}
              />
            </View>
            {Boolean(secondary?.items.length) && (
              <View style={[styles.menuSeparator, !hasIcons && styles.menuSeparatorHidden]} />
            )}
            <View style={styles.sidebarSecondarySection}>
              {isProfilesEnabled() && <ProfileTab />}
              <MainStackMenu menu={secondary} isSecondaryMenu shouldRestoreFocus {...common} />
            </View>
          </View>
        </FocusGuide>
      );
    },
    [menus, route],
  );

  if (isFetching || (isPlatformTvos && route?.name === ROUTE_NAMES.Search)) return null;
  return (
    <View style={styles.row}>
      <SidebarWrapper stackName={STACK_NAMES.Main} state={state}>
        {drawMenus}
      </SidebarWrapper>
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
