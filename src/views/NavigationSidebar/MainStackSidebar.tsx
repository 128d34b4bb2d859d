import { memo, useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { FocusGuide } from '../../focus/FocusGuide';
import { isPanasonic } from '../../foundation/identity';
import { $realm } from '../../foundation/realm/service';
import {
  type MenuItem,
  MenuLayoutType,
  MenuType,
  type NavigationMenu,
} from '../../lib/store/menu/actions';
import { useStore } from '../../lib/store/useStore';
import { ROUTE_NAMES, STACK_NAMES, TabValues } from '../../navigation/routes';
import { isPlatformTvos } from '../../platform/detection';
import { pubnubConfig } from '../../realtime/pubnubConfig';
import { ChannelType, useSocketManager } from '../../realtime/useSocketManager';
import { isProfilesEnabled } from '../../session/isProfilesEnabled';
import { LiveNowSidebar } from '../LiveNowSidebar/LiveNowSidebar';
import { MainStackMenu } from './MainStackMenu';
import { ProfileTab } from './ProfileTab';
import { type DrawerState, SidebarWrapper } from './SidebarWrapper';
import { styles } from './styles';

const liveChannels = $realm.data.settings.hasLive ? [ChannelType.LIVE] : [];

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

export const isViewID = ({ data }: MenuItem, name: keyof typeof TabValues): boolean =>
  data?.view?.toLowerCase() === TabValues[name];

const isPrimary = ({ type, layout }: NavigationMenu) =>
  type === MenuType.PRIMARY && layout === MenuLayoutType.SIDEBAR;
const isSecondary = ({ type, layout }: NavigationMenu) =>
  (type === MenuType.PRIMARY && layout === MenuLayoutType.TOP_RIGHT_UTILITIES) ||
  (type === MenuType.SECONDARY && layout === MenuLayoutType.TOP_RIGHT);

/** The menu at the top, and the one below it, which ends with the account. */
export function chooseMenus(menus: NavigationMenu[]) {
  const [primary, secondary] = [menus.find(isPrimary), menus.find(isSecondary)];
  const isAccount = (item: MenuItem) => isViewID(item, STACK_NAMES.Account);
  return {
    primary: primary && {
      ...primary,
      items: primary.items.filter((item) => !isPanasonic || !isViewID(item, ROUTE_NAMES.Search)),
    },
    secondary: secondary && {
      ...secondary,
      items: [
        ...secondary.items.filter((item) => !isAccount(item)),
        ...secondary.items.filter(isAccount),
      ],
    },
  };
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
