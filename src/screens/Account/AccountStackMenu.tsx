import type { Ref } from 'react';
import type { View } from 'react-native';
import { IconName } from '../../components/icons/iconNames';
import { useRealmSettings } from '../../foundation/realm/SettingsContext';
import { useTranslate } from '../../localisation/context';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import { enterScreen } from '../../views/NavigationSidebar/pressTab';
import { Tab } from '../../views/NavigationSidebar/Tab';
import { TabList } from '../../views/NavigationSidebar/TabList';
import { navigateToFavourite, navigateToHistory, navigateToWatchLists } from './accountNavigation';

interface Item {
  routeName: string;
  /** The screen that gets the focus, when the route is a stack of them. */
  screenName?: string;
  title: string;
  iconName: IconName;
  open(): void;
}

const history: Item = {
  routeName: ROUTE_NAMES.History,
  title: 'history',
  iconName: IconName.HISTORY,
  open: navigateToHistory,
};
const favourites: Item = {
  routeName: ROUTE_NAMES.Favourite,
  title: 'favourite',
  iconName: IconName.FAVOURITE,
  open: navigateToFavourite,
};
const watchlists: Item = {
  routeName: STACK_NAMES.Watchlists,
  screenName: ROUTE_NAMES.WatchlistsSelection,
  title: 'myWatchlists',
  iconName: IconName.WATCHLIST_ADD,
  open: navigateToWatchLists,
};

interface Props {
  /** The screen that is shown, or the stack of it. */
  routeName: string;
  activeTabRef: Ref<View>;
}

/** The screens of the account. A press leads into the list as soon as it is there. */
export function AccountStackMenu({ routeName, activeTabRef }: Props) {
  const { translate } = useTranslate();
  const hasWatchlists = Boolean(useRealmSettings()?.watchlistsEnabled);
  return (
    <TabList
      data={[history, hasWatchlists ? watchlists : favourites]}
      keyExtractor={(item) => item.routeName}
      shownKey={routeName}
      renderItem={({ item, index, onFocusChange }) => (
        <Tab
          key={item.routeName}
          title={translate(item.title)}
          section={item.routeName}
          iconName={item.iconName}
          isActive={item.routeName === routeName}
          focusRef={item.routeName === routeName ? activeTabRef : undefined}
          isFirstTab={index === 0}
          forceFocus={index === 0}
          onFocusChange={onFocusChange}
          onPress={() => {
            item.open();
            enterScreen(item.screenName ?? item.routeName);
          }}
        />
      )}
    />
  );
}
