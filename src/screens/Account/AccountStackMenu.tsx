import { type Ref, useState } from 'react';
import type { View } from 'react-native';
import type { RealmSettingsDocument } from '../../../config/realmSettings';
import { IconName } from '../../components/icons/iconNames';
import { useRealmSettings } from '../../foundation/realm/SettingsContext';
import { useStore } from '../../lib/store/useStore';
import { useTranslate } from '../../localisation/context';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import { enterScreen } from '../../views/NavigationSidebar/pressTab';
import { Tab } from '../../views/NavigationSidebar/Tab';
import { TabList } from '../../views/NavigationSidebar/TabList';
import { sortLicences } from '../Licence/licenceRules';
import {
  navigateToFavourite,
  navigateToHistory,
  navigateToPartitions,
  navigateToPreferences,
  navigateToSubscription,
  navigateToWatchLists,
} from './accountNavigation';
import { hasPartitions, hasPreferences } from './accountPages';

interface Item {
  routeName: string;
  /** The first screen of the route, if the route is a navigator with several screens. */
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
const subscriptions: Item = {
  routeName: ROUTE_NAMES.Subscriptions,
  title: 'subscription',
  iconName: IconName.SUBSCRIPTION,
  open: navigateToSubscription,
};
const preferences: Item = {
  routeName: ROUTE_NAMES.Preferences,
  title: 'preferences',
  iconName: IconName.PREFERENCES,
  open: navigateToPreferences,
};
const partitions: Item = {
  routeName: ROUTE_NAMES.Partitions,
  title: 'partitions',
  iconName: IconName.CLONE,
  open: navigateToPartitions,
};

interface Props {
  /** The current route: a screen, or a navigator with several screens. */
  routeName: string;
  activeTabRef: Ref<View>;
}

/** The tabs of the account menu. A press on a tab opens its screen and moves the focus there. */
export function AccountStackMenu({ routeName, activeTabRef }: Props) {
  const { translate } = useTranslate();
  const settings: Partial<RealmSettingsDocument> = useRealmSettings() ?? {};
  const hasPlans = useStore(
    ({ purchase }) => !$authentication.isKidsProfile && sortLicences(purchase.licences).length > 0,
  );
  const items = [
    history,
    settings.watchlistsEnabled ? watchlists : favourites,
    ...(hasPlans ? [subscriptions] : []),
    ...(hasPreferences(settings) ? [preferences] : []),
    ...(hasPartitions(settings) ? [partitions] : []),
  ];
  // Focus the tab of the screen with which the account area was opened. If there is no tab for this
  // screen, focus the history's tab.
  const [initialItem] = useState(
    () => items.find((item) => item.routeName === routeName) ?? history,
  );
  return (
    <TabList
      data={items}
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
          forceFocus={item.routeName === initialItem.routeName}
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
